// A bird flies about with a ribbon. Who stands on enough crates can catch it.
#include "game/play/Level.h"

class Level160 : public MainLevelBase {
    FIELD(TriggerEmitter*, _kidTE);
    FIELD(std::vector<SceneObject*>, _faces);
    FIELD(std::vector<Dragger*>, _boxes);
    FIELD(SceneObject*, _band, loot);
    FIELD(SoundGroup, _boxSFX);

    static constexpr float WIDE = 1.9f;          // he comes to every pile, even at the edge
    Task<> _flight;
    float _standing = 0;                         // seconds

    void OnStart() override {
        _kidTE->OnStay("CustomTag1", [this] { Reach(); });
        for (Dragger* box : _boxes) box->onDragEnded += [this, box] { Land(box); };
        _flight = Fly();
    }

    void OnPhysicsStep() override {
        bool isHeld = _kidTE->Get<Dragger>()->IsDragging || std::ranges::any_of(_boxes, [](auto* box) { return box->IsDragging; });
        bool isStill = !isHeld && Length(_kidTE->Get<Body>()->Speed()) < 0.2f;
        _standing = isStill ? _standing + Time::STEP : 0;
    }

    // She must stand there by herself, not hang from a finger or fall past.
    void Reach() {
        if (IsOver || _standing < 0.25f || _kidTE->object->WorldAt().y <= 0) return;
        ReplaceWith(_faces[0], _faces[1]);
        _flight.Cancel();
        Tweens::Kill(_band);
        MoveTo(loot, _kidTE->object->WorldAt() + Vec2{0, 0.7f}, 0.3f);
        Win(0.8f);
    }

    Task<> Fly() {
        while (!IsOver)
            for (float way : {-1.0f, 1.0f}) {
                _band->scale.x = -way;
                co_await MoveBy(_band, {way * WIDE, -1}, 1.5f).SetEase(Ease::Linear);
                co_await MoveBy(_band, {way * WIDE, 1}, 1.5f).SetEase(Ease::Linear);
            }
    }

    Task<> Land(Dragger* box) {
        co_await Seconds(0.2f);
        while (Length(box->Get<Body>()->Speed()) > 0.1f) co_await NextFrame();
        _boxSFX.Play();
    }
};
