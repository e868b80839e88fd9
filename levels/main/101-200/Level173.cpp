// A boy who always finds the door. Unless there is none.
#include "game/play/Level.h"

class Level173 : public MainLevelBase {
    FIELD(SceneObject*, mum, _targetPoint, _doorClosed, _doorOpened, escaping);
    FIELD(Dragger*, _boy, _doorDragger, console);
    FIELD(TriggerEmitter*, _home, _doorTriggerEmitter);
    FIELD(SortingGroup*, _boySortingGroup);
    FIELD(SoundGroup, _appearSFX, _doorCloseSFX);

    FIELD(float, stays) = 3;                     // seconds, until he finds the door
    FIELD(float, plays) = 6;                     // with something to play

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
            Vec2 at = _boy->object->WorldAt(), foot = at - _start;  // the doorway, the window, the wall or the roof will do
            bool isAtDoor = std::abs(foot.x) < 0.5f && foot.y > -0.2f, isAtHouse = std::abs(foot.x) < 1.6f && foot.y > 0.3f;
            if ((isAtDoor || isAtHouse) && Distance(at, _takenFrom) > 0.2f) GoHome();
            else if (Distance(at, _takenFrom) > 0.5f) Answer(mum, "_boy");
        };
        _home->OnEnter("CustomTag1", [this] {
            if (_canGoHome) GoHome();
        });
        console->onDragEnded += [this] {
            if (!IsOver && console->object->WorldAt().x < 0.9f) Play();  // or in through the window, or beside the house
        };
        _doorTriggerEmitter->OnExit("CustomTag2", [this] { TakeDoorAway(); });
        _doorDragger->onDragEnded += [this] {
            if (IsDoorAway(0.35f)) TakeDoorAway();
        };
    }

    bool IsDoorAway(float far) const { return Distance(_doorClosed->WorldAt(), _doorway) > far; }

    void TakeDoorAway() {
        if (!_doorDragger->isActive) return;
        _home->Get<TimerBehaviour>()->StopTimer();
        _appearSFX.Play();
        _doorDragger->isActive = false;
        _doorDragger->CancelDrag();
        MoveTo(_doorClosed, {0.1f, -1.9f}, 0.6f).SetEase(Ease::OutBounce);
        TurnTo(_doorClosed, -12, 0.6f);
        Show(escaping);
        Answer(escaping, "poke");
        Win(1.5f);
    }

    Task<> Play() {                              // he runs home after his game
        Hide(console);
        bool isOutside = std::exchange(_canGoOutside, false);
        if (isOutside) {
            _boy->CancelDrag();
            Say(_boy, "My game! Wait for me!");
            co_await MoveTo(_boy, _start, 0.7f);
        }
        GoHome(plays);
    }

    void GoHome() { GoHome(stays); }

    void GoHome(float seconds) {
        _canGoOutside = _canGoHome = false;
        _boy->CancelDrag();
        Hide(_boy);
        ReplaceWith(_doorOpened, _doorClosed);
        _doorCloseSFX.Play();
        _doorDragger->isActive = true;
        _home->GetOrAdd<TimerBehaviour>()->StartTimer(seconds, [this] { ComeOut(); });
    }

    void ComeOut() {
        if (IsDoorAway(0.2f)) return TakeDoorAway();  // somebody was at it
        if (_doorDragger->IsDragging) {               // or holds it shut
            Say(_doorClosed, "I'm only hung in here.");
            _home->Get<TimerBehaviour>()->StartTimer(2, [this] { ComeOut(); });
            return;
        }
        _doorDragger->isActive = false;
        _doorDragger->CancelDrag();
        _doorClosed->SetWorldAt(_doorway);
        _canGoOutside = true;
        ReplaceWith(_doorClosed, _doorOpened);
        _boy->object->SetWorldAt(_start);
        Show(_boy);
        Answer(_boy, "poke");
    }

    void OnFrame() override {
        if (IsOver || !_canGoOutside) return;
        Vec2 at = _boy->object->WorldAt(), to = _targetPoint->WorldAt();
        if (!_boy->IsDragging) _boy->object->SetWorldAt(MoveTowards(at, to, 0.35f * Time::delta));
        _boySortingGroup->order = at.y < -2.2f ? 13 : 3;
        if (Distance(at, to) >= 0.1f) return;
        Say(_boy, "The door was open!");
        Fail(0);
    }
};
