// A lift that mustn't leave, since somebody wanted to take the stairs, and a broom that fits between its doors.
#include "game/play/Level.h"

class Level212 : public MainLevelBase {
    FIELD(SnapWhenRotating*, _stick);
    FIELD(Toucher*, _button);
    FIELD(CharacterAnimController*, walker);
    FIELD(TriggerEmitter*, _elevatorOpen);
    FIELD(SceneObject*, _stickSnapped, _zezid, lift, gym);
    FIELD(std::vector<SceneObject*>, _zezidPos, _zezidFaces);
    FIELD(SoundGroup, _dolapSFX, _plopSFX);

    Task<> _ride;

    void OnStart() override {
        _stick->onSnapped += [this] {
            _stick->Get<Rotator>()->isActive = false;
            _stick->Get<Dragger>()->isActive = true;
            Hide(_stick);                        // the finger that turned it may go on and take it along
            Show(_stick);
            Input::HandOver(*_stick->object);
        };
        _stick->Get<Dragger>()->onDragEnded += [this] {  // whoever is early leans it there until the doors open
            if (IsOver || _elevatorOpen->object->IsShown() || Distance(_stick->object->WorldAt(), lift->WorldAt()) > 1.7f) return;
            _stick->object->SetWorldAt(lift->WorldAt() - Vec2{0, 0.15f});
            Answer(lift, "_stick");
        };
        _stick->Get<Rotator>()->onRotate += [this](float angle) {  // held in the middle it doesn't turn, but it can be pulled along
            if (std::abs(angle - 90) > 25 || Input::IsAt(_stick, 1)) return;
            _stick->Get<Rotator>()->RotateToMinAngle();
            _stick->onSnapped();
        };
        _stick->Get<Rotator>()->onRelease += [this] { Answer(_stick, "poke"); };  // not yet lying
        _button->onClick += [this] {
            if (IsOver) return;
            bool isOpen = _elevatorOpen->object->IsShown();
            Show(_elevatorOpen);
            _dolapSFX.Play();
            Say(_elevatorOpen, "Ding! Up I go, as soon as my doors can shut.");
            if (!isOpen) _ride = TakeLift();
        };
        _elevatorOpen->OnEnter("CustomTag1", [this] { Jam(); });
    }

    Task<> TakeLift() {
        co_await MoveTo(_zezid, _zezidPos[0]->WorldAt(), 4).SetEase(Ease::Linear);
        if (IsHeldOpen()) {                      // a finger does it for as long as it stays
            Answer(_elevatorOpen, "pinch");
            co_await Until([this] { return !IsHeldOpen(); });
            co_await Seconds(3);
        }
        Hide(_zezid);
        Hide(_elevatorOpen);
        Say(lift, "Going up! Nobody held my doors.");
        Fail(0);
    }

    bool IsHeldOpen() const {                    // between the doors, or on the button
        return Input::IsDown() && (Input::IsAt(_elevatorOpen, 1.2f)
                                   || Input::IsAt(_button, 0.6f));
    }

    Task<> Jam() {
        if (IsOver) co_return;
        Win(5.6f);
        _ride.Cancel();
        ReplaceWith(_stick, _stickSnapped);
        ReplaceWith(_zezidFaces[0], _zezidFaces[1]);
        _plopSFX.Play();
        Tween climb = MoveTo(_zezid, _zezidPos[1]->WorldAt(), 2.4f).SetEase(Ease::Linear);
        co_await Seconds(0.5f);
        Say(_zezid, "Promised is promised. I hate promises.");
        co_await climb;
        co_await Seconds(1.2f);
        Show(gym);                               // what she climbed for
        DoHit(gym, 0.5f);
        walker->PlayAnim("shocked");
    }
};
