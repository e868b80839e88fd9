// A boy who always finds the door. Unless there is none.
#include "game/play/Level.h"

class Level173 : public MainLevelBase {
    FIELD(SceneObject*, _targetPoint, _doorClosed, _doorOpened);
    FIELD(Dragger*, _boy, _doorDragger);
    FIELD(TriggerEmitter*, _home, _doorTriggerEmitter);
    FIELD(SortingGroup*, _boySortingGroup);
    FIELD(SoundGroup, _appearSFX, _doorCloseSFX);

    bool _canGoHome = false, _canGoOutside = true;
    Vec2 _start, _takenFrom, _doorway;

    void OnCreate() override {
        _start = _boy->object->WorldAt();
        _doorway = _doorClosed->WorldAt();
        _doorDragger->isActive = false;
        _boy->onDragStarted += [this] {
            _canGoHome = true;
            _takenFrom = _boy->object->WorldAt();
        };
        _boy->onDragEnded += [this] {
            if (!std::exchange(_canGoHome, false)) return;
            Vec2 at = _boy->object->WorldAt(), foot = at - _start;  // anywhere in the doorway will do
            if (std::abs(foot.x) < 0.5f && foot.y > -0.2f && foot.y < 1.6f && Distance(at, _takenFrom) > 0.2f) GoHome();
        };
        _home->OnEnter("CustomTag1", [this] {
            if (_canGoHome) GoHome();
        });
        _doorTriggerEmitter->OnExit("CustomTag2", [this] {
            if (!_doorDragger->isActive) return;
            _home->Get<TimerBehaviour>()->StopTimer();
            _appearSFX.Play();
            Win(0);
        });
    }

    void GoHome() {
        _canGoOutside = _canGoHome = false;
        _boy->CancelDrag();
        Hide(_boy);
        ReplaceWith(_doorOpened, _doorClosed);
        _doorCloseSFX.Play();
        _doorDragger->isActive = true;
        _home->GetOrAdd<TimerBehaviour>()->StartTimer(2, [this] {
            _doorDragger->isActive = false;
            _doorDragger->CancelDrag();
            _doorClosed->SetWorldAt(_doorway);
            _canGoOutside = true;
            ReplaceWith(_doorClosed, _doorOpened);
            _boy->object->SetWorldAt(_start);
            Show(_boy);
        });
    }

    void OnFrame() override {
        if (IsOver || !_canGoOutside) return;
        Vec2 at = _boy->object->WorldAt(), to = _targetPoint->WorldAt();
        if (!_boy->IsDragging) _boy->object->SetWorldAt(MoveTowards(at, to, 0.5f * Time::delta));
        _boySortingGroup->order = at.y < -2.2f ? 13 : 3;
        if (Distance(at, to) >= 0.1f) return;
        Say(_boy, "The door was open!");
        Fail(0);
    }
};
