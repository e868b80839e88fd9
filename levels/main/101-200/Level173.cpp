// A boy who always finds the door. Unless there is none.
#include "game/play/Level.h"

class Level173 : public MainLevelBase {
    FIELD(SceneObject*, _targetPoint, _doorClosed, _doorOpened);
    FIELD(Dragger*, _boy, _doorDragger);
    FIELD(TriggerEmitter*, _home, _doorTriggerEmitter);
    FIELD(SortingGroup*, _boySortingGroup);
    FIELD(SoundGroup, _appearSFX, _doorCloseSFX);

    bool _canGoHome = false, _canGoOutside = true;
    Vec2 _start;

    void OnCreate() override {
        _start = _boy->object->WorldAt();
        _doorDragger->isActive = false;
        _boy->onDragStarted += [this] { _canGoHome = true; };
        _boy->onDragEnded += [this] { _canGoHome = false; };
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
        _canGoOutside = false;
        _boy->CancelDrag();
        Hide(_boy);
        ReplaceWith(_doorOpened, _doorClosed);
        _doorCloseSFX.Play();
        _doorDragger->isActive = true;
        _home->GetOrAdd<TimerBehaviour>()->StartTimer(2, [this] {
            _doorDragger->isActive = false;
            _doorDragger->CancelDrag();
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
        if (Distance(at, to) < 0.1f) Fail(0);
    }
};
