// A hamster in a ball has to cross between the mowers, one stop at a time. The ball holds one bump.
#include "game/play/Level.h"

class Level125 : public MainLevelBase {
    FIELD(Toucher*, _button);
    FIELD(TriggerEmitter*, _ball);
    FIELD(std::vector<SceneObject*>, _positions, stops);
    FIELD(SceneObject*, crack);
    FIELD(SoundGroup, ballSFX);

    int _ballNextPos = 0;
    Tween _roll;

    void OnStart() override {
        _button->onClick += [this] { Roll(); };
        _ball->OnEnter("CustomTag1", [this] {
            _roll.Kill();
            if (crack->IsShown()) {
                Say(_ball, "Wuaaah!");
                Fail(0);
            } else BounceBack();
        });
    }

    void BounceBack() {
        Show(crack);
        Say(_ball, "Boing! Once more like that, and I need a helmet.");
        _roll = MoveTo(_ball, stops[size_t(--_ballNextPos)]->WorldAt(), 0.3f);
    }

    Task<> Roll() {
        _button->isActive = false;
        _roll = MoveTo(_ball, _positions[size_t(_ballNextPos++)]->WorldAt(), 1).SetEase(Ease::Linear);
        ballSFX.Play();
        co_await Seconds(1.1f);
        co_await _roll;
        if (_ballNextPos > 2) Win(0);
        else _button->isActive = true;
    }
};
