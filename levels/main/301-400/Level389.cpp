// A lock with three pins on springs, seen from inside. Whoever lines up their holes lets the mouse through.
#include "game/play/Level.h"

class Level389 : public MainLevelBase {
    FIELD(TriggerEmitter*, doorLockerPointTE);
    FIELD(std::vector<SceneObject*>, springs, pins);
    FIELD(SceneObject*, feast);
    FIELD(Dragger*, mouse);
    FIELD(SoundGroup, _tikirtSFX);

    static constexpr float OPEN = 0.2f;      // where the hole of a pin lies in the tunnel
    float maxSpringDistance = 0;

    void OnCreate() override {
        maxSpringDistance = springs[1]->at.y - pins[1]->at.y;
        mouse->onDragEnded += [this] {
            bool isHeldBack = Distance(Input::At(), mouse->object->WorldAt()) > 0.5f;
            if (!IsOver && isHeldBack) Say(mouse, "Ouch! There's something in the way.");
        };
        doorLockerPointTE->OnEnter("CustomTag1", [this] {
            _tikirtSFX.Play();
            doorLockerPointTE->isActive = false;
            Hide(mouse);
            Show(feast);
            Win(0.5f);
        });
    }

    // Nobody has to push her once she can see the cheese.
    Task<> Run() {
        mouse->CancelDrag(false);
        mouse->isActive = false;
        mouse->Get<Body>()->SetType(BodyType::Kinematic);
        Say(mouse, "Free way!");
        co_await Seconds(0.4f);
        MoveToX(mouse, doorLockerPointTE->object->WorldAt().x, 0.9f).SetEase(Ease::InSine);
    }

    bool IsOpen() const {
        for (SceneObject* pin : pins)
            if (pin->Get<Dragger>()->IsDragging || std::abs(pin->at.y - OPEN) > 0.2f) return false;
        return true;
    }

    void OnAfterFrame() override {
        if (mouse->isActive && IsOpen()) Run();
        for (size_t i = 0; i < springs.size(); ++i)
            springs[i]->scale.y = (springs[i]->at.y - pins[i]->at.y) / maxSpringDistance * 0.5f;
    }
};
