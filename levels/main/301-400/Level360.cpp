// What falls counts down. What rises counts up.
#include "game/play/Level.h"

class Level360 : public MainLevelBase {
    FIELD(std::vector<Toucher*>, _wrongApple, _rightApple);
    FIELD(Text*, _counter);
    FIELD(DrZaradAnimController*, newton);
    FIELD(Dragger*, sign);
    FIELD(SoundGroup, _popSFX, upSFX);

    int _catchReq = 5;
    bool _isTold = false, _isTurned = false;

    const Vec2 left = {-2, -0.5f}, right = {0.5f, 2};   // lanes

    void OnStart() override {
        sign->onDragEnded += [this] {
            if (sign->object->WorldAt().y < sign->InitialPosition.y - 0.3f) Say(newton, "Down it is! But it still isn't zero.");
        };
        SendUp();
        SendDown();
    }

    void OnFrame() override {
        if (Input::orientation != Orientation::UpsideDown || IsOver || std::exchange(_isTurned, true)) return;
        Say(newton, "Whoa! Now up is down!");
    }

    Task<> SendUp() {
        for (int i : {0, 1}) {
            co_await Seconds(1.5f);
            _wrongApple[i]->onClick += [this, i] {
                upSFX.Play();
                Count(_wrongApple[i], 1);
                if (!_isTurned && !std::exchange(_isTold, true)) Say(newton, "It went up! So did the number!");
            };
            Fly(_wrongApple[i], 6, float(Random::Range(2, 4)), 1, i == 0 ? left : right);
        }
    }

    Task<> SendDown() {
        for (int i : {0, 1}) {
            co_await Seconds(i == 0 ? 0.1f : 1.5f);
            _rightApple[i]->onClick += [this, i] {
                _popSFX.Play();
                Count(_rightApple[i], -1);
            };
            Fly(_rightApple[i], -5, float(Random::Range(4, 6)), 0.3f, left);
        }
    }

    // Over and over, each time in another lane.
    void Fly(Toucher* apple, float y, float seconds, float delay, Vec2 lanes) {
        MoveToY(apple, y, seconds).SetEase(Ease::Linear).SetDelay(delay).SetLoops(FOREVER)
            .OnStart([apple] { Show(apple); })
            .OnLoop([this, apple, lanes] {
                if (IsOver) return;
                Show(apple);
                apple->object->Parent()->SetWorldAt({Random::Range(lanes.x, lanes.y), -5});
            });
    }

    void Count(Toucher* apple, int change) {
        Hide(apple);
        // Who holds the phone upside down has a world where everything falls up.
        _catchReq += Input::orientation == Orientation::UpsideDown ? -change : change;
        _counter->Set(std::to_string(_catchReq));
        PunchScale(_counter, {0.3f, 0.3f}, 0.3f);
        if (_catchReq > 0) return;
        for (auto* apples : {&_wrongApple, &_rightApple})
            for (auto* one : *apples) Hide(one);
        newton->PlayAnim("happy");
        Say(newton, "Zero! Gravity works!");
        Win(0);
    }
};
