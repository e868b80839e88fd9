// A hamster in a ball has to cross between the mowers, one stop at a time. The ball holds one bump. Who drives the mowers?
#include "game/play/Level.h"

class Level125 : public MainLevelBase {
    FIELD(Toucher*, _button);
    FIELD(TriggerEmitter*, _ball);
    FIELD(std::vector<SceneObject*>, _positions, stops);
    FIELD(SceneObject*, crack, carrot, meal);
    FIELD(std::vector<SceneObject*>, mowers, pilots);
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
        if (_ballNextPos > 2) Eat();
        else _button->isActive = true;
    }

    void Eat() {
        Hide(_ball);
        ReplaceWith(carrot, meal);
        ShowAll(pilots);
        for (SceneObject* pilot : pilots) Juice::Bounce(pilot);
        Say(mowers[1], "Squeak! Is there one for us, too?");
        Win(1.2f);
    }
};
