// A hamster in a ball has to cross between two mowers, one stop at a time.
#include "game/play/Level.h"

class Level125 : public MainLevelBase {
    FIELD(Toucher*, _button);
    FIELD(TriggerEmitter*, _ball);
    FIELD(std::vector<SceneObject*>, _positions);
    FIELD(SoundGroup, ballSFX);

    int _ballNextPos = 0;
    Tween _roll;

    void OnStart() override {
        _button->onClick += [this] { Roll(); };
        _ball->OnEnter("CustomTag1", [this] {
            _roll.Kill();
            Say(_ball, "Wuaaah!");
            Fail(0);
        });
    }

    Task<> Roll() {
        _button->isActive = false;
        _roll = MoveTo(_ball, _positions[size_t(_ballNextPos++)]->WorldAt(), 1).SetEase(Ease::Linear);
        ballSFX.Play();
        co_await Seconds(1.1f);
        if (_ballNextPos > 2) Win(0);
        else _button->isActive = true;
    }
};
