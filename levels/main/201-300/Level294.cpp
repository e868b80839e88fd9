// A safe behind a shelf, and a candle that is a lever.
#include "game/play/Level.h"

class Level294 : public MainLevelBase {
    FIELD(SceneObject*, _shelf, _lightedScreen, _openSafe, _card, grandad, heir);
    FIELD(Toucher*, _safe);
    FIELD(TriggerEmitter*, _laptop);
    FIELD(Rotator*, _candle);
    FIELD(SoundGroup, _fanSFX, _furnitureSFX, _metalSFX);

    void OnCreate() override {
        _candle->onRotate += [this](float angle) {
            if (std::abs(angle) >= 20) PullCandle(std::copysign(90.0f, angle));
        };
        _candle->Get<Swiper>()->onSwiped += [this] { PullCandle(90); };  // straight up or down turns nothing
        _shelf->Get<Swiper>()->onSwiped += [this] {
            if (_candle->isActive) Say(_shelf, "Not by hand, please! I'm a SECRET door.");
        };
        _safe->onPress += [this] {
            Show(_openSafe);
            _metalSFX.Play();
            _laptop->Get<Toucher>()->isActive = true;  // who has read the card can type
        };
        _laptop->OnEnter("CustomTag1", [this] { Enter(); });
        _laptop->Get<Toucher>()->onPress += [this] { Enter(); };
    }

    void PullCandle(float turn) {
        if (!_candle->isActive) return;
        TurnTo(_candle, turn, 0.2f);
        AnswerLater(_candle);
        MoveToX(_shelf, 1.2f, 1);
        _safe->isActive = true;
        _candle->isActive = false;
        _furnitureSFX.Play();
    }

    void Enter() {
        if (IsOver) return;
        ReplaceWith(_card, _lightedScreen);
        _fanSFX.Play();
        Greet();
    }

    // The big secret is a film of somebody who is very pleased with himself.
    Task<> Greet() {
        Win(4);
        Say(grandad, "Ha! Well hidden, eh?");
        co_await Seconds(1.3f);
        heir->Get<CharacterAnimController>()->PlayAnim("annoyed");
        Say(heir, "All that for “password”?");
        co_await Seconds(1.4f);
        Hide(_lightedScreen);
        _fanSFX.Play();
        Say(_laptop, "PLEASE CHOOSE A NEW PASSWORD.");
    }
};
