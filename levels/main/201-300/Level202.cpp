// Somebody who leaves her sofa for one thing only. She mustn't get it.
#include "game/play/Level.h"

class Level202 : public MainLevelBase {
    FIELD(Follower*, _follower);
    FIELD(Dragger*, _chips);
    FIELD(SceneObject*, _sweats1, _sweats2, _zezidIdle, _zezidRunning, _zezidThin, runner);
    FIELD(TriggerEmitter*, _zezidTriggerEmitter);
    FIELD(SoundGroup, _eatSFX, _poofSFX, _breathlessSFX);

    bool _isStarted = false;
    TimerBehaviour* _timer = nullptr;
    Sound breathlessSoundLoopResult;

    void OnCreate() override {
        _timer = GetOrAdd<TimerBehaviour>();
        _follower->isActive = false;
        _chips->onDrag += [this] {
            if (_chips->WayFromHome() < 0.2f) return;  // only touched
            if (!std::exchange(_isStarted, true)) Run();
        };
        _chips->onDragEnded += [this] {
            if (_follower->isActive) Say(_zezidRunning, "Nobody's holding them? Then they're mine!");
        };
        _zezidIdle->Get<Toucher>()->onRelease += [this] {      // pulled to them, she goes by herself
            if (!Input::IsAt(_chips, 0.9f) || std::exchange(_isStarted, true)) return;
            Run();
            Say(_zezidRunning, "Nobody's holding them? Then they're mine!");
        };
        _zezidTriggerEmitter->OnEnter("CustomTag1", [this] {
            Stop();
            _eatSFX.Play();
            Say(_zezidRunning, "Mine! All mine!");
            Fail(0);
        });
    }

    void Run() {
        ReplaceWith(_zezidIdle, _zezidRunning);
        ScaleToX(runner, 0.72f * runner->scale.x, 5);  // one sees that it helps
        _follower->isActive = true;
        breathlessSoundLoopResult = _breathlessSFX.Start();
        _timer->StartTimer(5, [this] {
            Stop();
            ReplaceWith(_zezidRunning, _zezidThin, true);
            _poofSFX.Play();
            Say(_zezidThin, "No more chips for me! … Well, one.");
            Win(2);
            _chips->CancelDrag();
            JumpTo(_chips, _zezidThin->WorldAt() + Vec2{_zezidThin->WorldAt().x > 0 ? -0.75f : 0.75f, -0.1f}, 0.5f, 1, 0.6f);
        }, false, [this](float left) {
            if (left < 3) Show(_sweats1);
            if (left < 1) Show(_sweats2);
        });
    }

    void Stop() {
        _timer->StopTimer();
        _follower->isActive = false;
        breathlessSoundLoopResult.Stop();
    }
};
