// Somebody sleeps on a very shaky bed. Whoever levels it keeps him in balance; whoever takes the barrel away has his peace.
#include "game/play/Level.h"

class Level110 : public MainLevelBase {
    FIELD(SceneObject*, _body, sleeper, alarm);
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

    bool _wasSaved = false, _isOnFloor = false;
    float _savedFor = 0;                         // seconds in which the bed tips back by itself

    void OnStart() override {
        _headSwiper->onSwiped += [this] { Push(true); };
        _legSwiper->onSwiped += [this] { Push(false); };
        barrel->onDrag += [this] {
            if (!_isOnFloor && std::abs(barrel->object->WorldAt().x) > 0.6f) LandOnFloor();
        };
    }

    // The low end up, or the high end down.
    void Push(bool head) {
        bool isDown = !Input::Touches().empty() && Input::Touches()[0].at.y < Input::Touches()[0].startedAt.y;
        if (isLeft != head && !isDown) return;
        isLeft = !isLeft;
        swipeSFX.Play();
    }

    void LandOnFloor() {
        _isOnFloor = true;
        float side = barrel->object->WorldAt().x > 0 ? 1.0f : -1.0f;
        barrel->CancelDrag();
        barrel->isActive = false;
        MoveToX(barrel, side * 4.5f, 1.2f);
        TurnBy(barrel, side * -400, 1.2f);
        MoveBy(_body, {0, -0.95f}, 0.5f).SetEase(Ease::OutBounce);
        landSFX.Play();
        Say(sleeper, "Zzz … much better … zzz");
    }

    float Rate() {
        bool isHeld = std::any_of(ends.begin(), ends.end(), [](Toucher* end) { return end->IsPressing; });
        if (isHeld || _isOnFloor) return -5 * angle;
        if (_savedFor > 0) {
            _savedFor -= Time::delta;
            return angle > 0 ? -30 : 30;
        }
        float rate = (isLeft ? speed : -speed) * std::min(1.0f, 0.3f + timer / 4);  // slow at first, to let him be looked at
        return angle * rate < 0 ? rate * 10 : rate;
    }

    void OnFrame() override {
        if (IsOver) return;
        angle += Rate() * Time::delta;
        _body->turn = angle;
        if (angle >= angleMax || angle <= angleMin) {
            if (!std::exchange(_wasSaved, true)) {                   // the first time he only nearly falls
                _savedFor = 0.4f;
                Say(sleeper, "Zzz … whoa! … zzz …");
                return;
            }
            Say(sleeper, "Good morning, floor!");
            Fail(1);
            return;
        }
        timer += Time::delta * (_isOnFloor ? 3.0f : 1.0f);           // who sleeps well doesn't notice the time
        clock->Set(std::to_string(std::max(0, int(std::ceil(timerMax - timer)))));
        if (timer >= timerMax) Ring();
    }

    void Ring() {
        alarmSFX.Play();
        ShakeTurn(alarm, 1.5f);
        JumpBy(_body, {0, 0}, 0.5f, 1, 0.4f);
        Say(sleeper, "Aaah! … Five more seconds?");
        Win(1.8f);
    }
};
