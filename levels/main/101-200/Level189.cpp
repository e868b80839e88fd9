// A river, and a log that is far too small, until two fingers pull it longer.
#include "game/play/Level.h"

class Level189 : public MainLevelBase {
    FIELD(TriggerEmitter*, _triggerEmitter);
    FIELD(Pincher*, _pincher);
    FIELD(SceneObject*, _bigLog, _heart, river, beaver, deep, lad2, lass2, lad4, lass4);
    FIELD(std::vector<SceneObject*>, _boys, _girls);
    FIELD(SoundGroup, _slideSFX, _crunchSFX, _splashSFX);

    bool _pinchSoundPlayed = false;

    void OnStart() override {
        _triggerEmitter->OnStay("CustomTag1", [this] { Cross(); });
        auto* log = _pincher->Get<Dragger>();
        log->onDragEnded += [this, log] {        // pulled at one end, on its shelf
            Vec2 at = log->object->WorldAt();
            if (std::abs(at.x) < 0.8f) Cross();  // pushed off its ledge, it falls
            if (!IsOver && at.y > 0.3f && Distance(at, log->InitialPosition) > 0.3f) Answer(_pincher, "poke");
        };
        _pincher->onPinch += [this](float amount) {
            if (amount <= 0.2f || std::exchange(_pinchSoundPlayed, true)) return;
            _slideSFX.Play();
            for (SceneObject* one : {river, _triggerEmitter->object, lad2, lass2}) AnswerLater(one);
        };
    }

    void Cross() {
        if (IsOver || _pincher->object->scale.x <= 0.45f) return;
        ReplaceWith(_pincher, _bigLog);
        ReplaceWith(_boys[0], _boys[1]);
        ReplaceWith(_girls[0], _girls[1]);
        Show(_heart);
        Win(4.2f);
        Gnaw();
    }

    Task<> Gnaw() {                              // it's his log, after all
        co_await Seconds(1.2f);
        co_await JumpTo(beaver, {-0.05f, -1.05f}, 0.6f, 1, 0.6f);
        _crunchSFX.Play();
        co_await ShakeTurn(beaver, 0.6f, 12);
        Show(deep);
        _bigLog->Get<Drawable>()->order = -2;    // between the banks
        _splashSFX.Play();
        for (SceneObject* wet : {_bigLog, beaver, lad4, lass4}) MoveBy(wet, {0, -1}, 0.35f).SetEase(Ease::InQuad);
        co_await Seconds(0.4f);
        Say(beaver, "Oops. I was hungry.");
    }
};
