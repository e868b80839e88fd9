// Somebody sleeps on a very shaky bed. Whoever levels it keeps him in balance; whoever takes the barrel away has his peace.
#include "game/play/Level.h"

class Level110 : public MainLevelBase {
    FIELD(SceneObject*, _body, sleeper, alarm, cat);
    FIELD(Swiper*, _headSwiper, _legSwiper);
    FIELD(std::vector<Toucher*>, ends);
    FIELD(Dragger*, barrel);
    FIELD(SoundGroup, swipeSFX, landSFX, alarmSFX);
    FIELD(float, angle) = 0;
    FIELD(float, angleMax) = 23;
    FIELD(float, angleMin) = -45;
    FIELD(float, speed) = 8;
    FIELD(bool, isLeft) = true;
    FIELD(float, timer) = 0;
    FIELD(float, timerMax) = 10;
    FIELD(Text*, clock);

    bool _wasSaved = false, _isOnFloor = false, _hasFeltTilt = false, _isCatIn = false;
    Vec2 _heldAt;                                // where a finger took the bed
    bool _isPushedAway = false;                  // the finger that has held the bed so far
    float _savedFor = 0;                         // seconds in which the bed tips back by itself

    void OnStart() override {
        _headSwiper->onSwiped += [this] { Push(true); };
        _legSwiper->onSwiped += [this] { Push(false); };
        for (Toucher* end : ends) {
            end->onPress += [this] { _heldAt = Input::At(); };
            end->onClick += [this] {             // a tap helps as well as a push
                const Touch& touch = Input::Touches()[0];
                if (Distance(touch.startedAt, touch.at) > 0.3f) return;
                isLeft = angle < 0;
                swipeSFX.Play();
            };
        }
        alarm->GetOrAdd<Toucher>()->onPress += [this] {
            alarmSFX.Play();
            Answer(sleeper, "alarm");
        };
        barrel->onDrag += [this, start = barrel->object->WorldAt()] {
            Vec2 at = barrel->object->WorldAt();
            if (Distance(at, start) > 0.3f) LandOnFloor(at.x > 0 ? 1.0f : -1.0f);
        };
    }

    // The low end up, or the high end down.
    void Push(bool head) {
        bool isDown = !Input::Touches().empty() && Input::Touches()[0].at.y < Input::Touches()[0].startedAt.y;
        if (isLeft != head && !isDown) return;
        isLeft = !isLeft;
        swipeSFX.Play();
    }

    // The barrel rolls away to that side: -1 or 1.
    void LandOnFloor(float side) {
        if (std::exchange(_isOnFloor, true)) return;
        barrel->CancelDrag();
        barrel->isActive = false;
        MoveToX(barrel, side * 4.5f, 1.2f);
        TurnBy(barrel, side * -400, 1.2f);
        MoveBy(_body, {0, -0.95f}, 0.5f).SetEase(Ease::OutBounce);
        landSFX.Play();
        Say(sleeper, "Zzz … much better … zzz");
    }

    // A phone that leans against the bed holds it level, as a finger does: 1. The other way it helps the bed to fall: -1.
    int FeltTilt() {
        float side = Input::Acceleration().x;
        if (std::abs(side) < 0.12f) return 0;
        bool isLevel = (side > 0) == isLeft;
        if (!std::exchange(_hasFeltTilt, true)) Say(sleeper, isLevel ? "Zzz … what a calm sea … zzz" : "Zzz … the other way … zzz");
        return isLevel ? 1 : -1;
    }

    // By an end, or by the barrel, which then can't roll.
    bool IsHeld() const { return barrel->IsDragging || std::ranges::any_of(ends, [](Toucher* end) { return end->IsPressing; }); }

    // The bed pulled or lifted off the barrel, or down to the floor, is as good as the barrel pulled from under the bed.
    void PullOff() {
        if (!IsHeld() || Input::Touches().empty()) return;
        Vec2 from = Input::Touches()[0].startedAt, way = Input::Touches()[0].at - from;
        if (Distance(from, _heldAt) > 0.5f) return;  // it was the cat or the clock that he pulled
        if (std::abs(way.x) > 0.9f || std::abs(way.y) > 1.4f) LandOnFloor(way.x > 0 ? -1.0f : 1.0f);
    }

    bool IsCatHeld() const {
        return std::ranges::any_of(Input::Touches(), [this](const Touch& touch) { return Distance(touch.at, cat->WorldAt()) < 0.6f; });
    }

    // The foot of a bed is hers, and she isn't light. Whoever has held it level until now has to think again.
    Task<> JumpIn() {
        co_await JumpTo(cat, _body->WorldAt() + Vec2{1.2f, 1.05f}, 0.8f, 1, 0.6f);
        cat->SetParent(_body);
        landSFX.Play();
        isLeft = false;
        _isPushedAway = IsHeld();
        _wasSaved = false;
        if (!IsOver) Say(cat, _isPushedAway ? "Oops! Did I push your finger away?" : "Purrr. Move over.");
        co_await Seconds(1.4f);
        _hasFeltTilt = false;
    }

    float Rate() {
        int tilt = FeltTilt();
        _isPushedAway = _isPushedAway && IsHeld();
        if (tilt > 0 || (IsHeld() && !_isPushedAway) || _isOnFloor) return -5 * angle;
        if (_savedFor > 0) {
            _savedFor -= Time::delta;
            return angle > 0 ? -30 : 30;
        }
        float rate = (isLeft ? speed : _isCatIn ? -2 * speed : -speed) * std::min(1.0f, 0.3f + timer / 4);  // slow at first, to let him be looked at
        if (tilt < 0 && !_isCatIn) rate *= 1.8f;
        return angle * rate < 0 ? rate * 10 : rate;
    }

    void OnFrame() override {
        if (IsOver) return;
        PullOff();
        angle += Rate() * Time::delta;
        _body->turn = angle;
        if (angle >= angleMax || angle <= angleMin) {
            if (!std::exchange(_wasSaved, true)) {                   // the first time he only nearly falls
                _savedFor = 0.4f;
                _isPushedAway = false;           // and a finger that is still there has him again
                Say(sleeper, "Zzz … whoa! … zzz …");
                return;
            }
            Say(sleeper, "Good morning, floor!");
            Fail(1);
            return;
        }
        timer += Time::delta * (_isOnFloor ? 3.0f : 1.0f);           // who sleeps well doesn't notice the time
        clock->Set(std::to_string(std::max(0, int(std::ceil(timerMax - timer)))));
        if (timer >= 4 && !IsCatHeld() && !std::exchange(_isCatIn, true)) JumpIn();
        if (timer >= timerMax) Ring();
    }

    // The clock has been waiting for this all night: a bed on a barrel is a catapult.
    Task<> Ring() {
        Win(4);
        alarmSFX.Play();
        co_await ShakeTurn(alarm, 0.8f);
        TurnTo(_body, 0, 0.3f);
        co_await JumpTo(alarm, _body->WorldAt() + Vec2{1.3f, 1.15f}, 0.5f, 1, 0.5f).SetEase(Ease::InSine);
        landSFX.Play();
        TurnTo(_body, -12, 0.12f).SetLoops(2, Loop::Yoyo);
        JumpBy(cat, {0.3f, 0}, 1, 1, 0.7f);
        co_await JumpLocalBy(sleeper, {0, 0}, 3, 1, 1.2f);
        Say(sleeper, "Aaah! … Five more seconds?");
    }
};
