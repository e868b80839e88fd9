// Somebody sleeps on a very shaky bed. Whoever pushes the lower end up keeps him in balance.
#include "game/play/Level.h"

class Level110 : public MainLevelBase {
    FIELD(SceneObject*, _body, sleeper);
    FIELD(Swiper*, _headSwiper, _legSwiper);
    FIELD(SoundGroup, swipeSFX);
    FIELD(float, angle) = 0;
    FIELD(float, angleMax) = 23;
    FIELD(float, angleMin) = -45;
    FIELD(float, speed) = 8;
    FIELD(bool, isLeft) = true;
    FIELD(float, timer) = 0;
    FIELD(float, timerMax) = 10;
    FIELD(Text*, clock);

    bool _wasSaved = false;
    float _savedFor = 0;                         // seconds in which the bed tips back by itself

    void OnStart() override {
        _headSwiper->onSwiped += [this] { Push(true); };
        _legSwiper->onSwiped += [this] { Push(false); };
    }

    void Push(bool head) {
        if (isLeft != head) return;
        isLeft = !head;
        swipeSFX.Play();
    }

    void OnFrame() override {
        if (IsOver) return;
        float rate = (isLeft ? speed : -speed) * std::min(1.0f, 0.3f + timer / 4);  // slow at first, to let him be looked at
        if (angle * rate < 0) rate *= 10;
        if (_savedFor > 0) {
            _savedFor -= Time::delta;
            rate = angle > 0 ? -30 : 30;
        }
        angle += rate * Time::delta;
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
        timer += Time::delta;
        clock->Set(std::to_string(std::max(0, int(std::ceil(timerMax - timer)))));
        if (timer >= timerMax) Win(0);
    }
};
