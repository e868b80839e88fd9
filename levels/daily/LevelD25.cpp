// A man with a fever. His thermometer can be talked down. Or shaken down, as mothers do. Then there's football.
#include "game/play/Level.h"

class LevelD25 : public MainLevelBase {
    FIELD(Swiper*, _thermometer);
    FIELD(ShakeDetector*, shaken);
    FIELD(Dragger*, ice);
    FIELD(SceneObject*, _lowTemp, _sadMan, _happyMan, ball);
    FIELD(SoundGroup, _sighSFX, _slideSFX, _smileSFX, jumpSFX);

    int _cooled = 0;
    float _highest = 0;

    void OnStart() override {
        _sighSFX.Play();
        _thermometer->swipeOptions[1].onSwiped += [this] { Say(_thermometer, "Even higher? Poor Joe!"); };
        _thermometer->swipeOptions[2].onSwiped += [this] { Say(_thermometer, "Not under his arm again! I know what I say."); };
        _thermometer->swipeOptions[0].onSwiped += [this] { Recover(); };
        shaken->onShake += [this] { Recover(); };
        ice->onDragEnded += [this] {             // it had begun to sink the first time
            if (Distance(ice->object->WorldAt(), _thermometer->object->WorldAt()) < 1.3f && ++_cooled == 2) Recover();
        };
    }

    void OnFrame() override {                    // who rubs it up and down means down, too
        auto& touches = Input::Touches();
        if (touches.size() != 1) return;
        if (!_thermometer->swipeOptions[1].IsEventSent) _highest = touches[0].at.y;
        _highest = std::max(_highest, touches[0].at.y);
        if (_thermometer->swipeOptions[1].IsEventSent && touches[0].at.y < _highest - 0.4f) Recover();
    }

    Task<> Recover() {
        if (!std::exchange(shaken->isActive, false)) co_return;
        ReplaceWith(_thermometer, _lowTemp);
        ReplaceWith(_sadMan, _happyMan);
        _slideSFX.Play();
        _smileSFX.Play();
        Win(4);
        Answer(_lowTemp, "ice");
        co_await Seconds(1.7f);
        Answer(_happyMan, "ball");
        jumpSFX.Play();
        ScaleTo(_happyMan, 0.3f, 0.8f);
        co_await JumpTo(_happyMan, ball->WorldAt() + Vec2{0.4f, -0.4f}, 0.8f, 1, 0.8f);
    }
};
