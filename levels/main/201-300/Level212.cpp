// A lift that mustn't leave, since somebody wanted to take the stairs, and a broom that fits between its doors.
#include "game/play/Level.h"

class Level212 : public MainLevelBase {
    FIELD(SnapWhenRotating*, _stick);
    FIELD(Toucher*, _button);
    FIELD(TriggerEmitter*, _elevatorOpen);
    FIELD(SceneObject*, _stickSnapped, _zezid, lift);
    FIELD(std::vector<SceneObject*>, _zezidPos, _zezidFaces);
    FIELD(SoundGroup, _dolapSFX, _plopSFX);

    Task<> _ride;

    void OnStart() override {
        _stick->onSnapped += [this] {
            _stick->Get<Rotator>()->isActive = false;
            _stick->Get<Dragger>()->isActive = true;
        };
        _button->onClick += [this] {
            if (_elevatorOpen->object->IsShown()) return;
            Show(_elevatorOpen);
            _dolapSFX.Play();
            _ride = TakeLift();
        };
        _elevatorOpen->OnEnter("CustomTag1", [this] { Jam(); });
    }

    Task<> TakeLift() {
        co_await MoveTo(_zezid, _zezidPos[0]->WorldAt(), 4).SetEase(Ease::Linear);
        Hide(_zezid);
        Hide(_elevatorOpen);
        Say(lift, "Going up! Nobody held my doors.");
        Fail(0);
    }

    void Jam() {
        if (IsOver) return;
        _ride.Cancel();
        ReplaceWith(_stick, _stickSnapped);
        ReplaceWith(_zezidFaces[0], _zezidFaces[1]);
        MoveTo(_zezid, _zezidPos[1]->WorldAt(), 3).SetEase(Ease::Linear);
        _plopSFX.Play();
        Win(2);
    }
};
