// A stone archer always shoots the same way. The target can be moved.
#include "game/play/Level.h"

class Level229 : public MainLevelBase {
    FIELD(TriggerEmitter*, _targetTE);
    FIELD(Toucher*, _button);
    FIELD(SceneObject*, _arrow, _aim, dove);
    FIELD(SoundGroup, _shotSFX, _arrowSFX);

    bool _aimTouching = false, _arrowReleased = false, _done = false;
    Vec2 _arrowSp;
    Tween _flight;

    void OnStart() override {
        _arrowSp = _arrow->WorldAt();
        _targetTE->OnEnter("CustomTag2", [this] { _aimTouching = true; });
        _targetTE->OnExit("CustomTag2", [this] { _aimTouching = false; });
        _targetTE->OnEnter("CustomTag1", [this] {
            if (!_arrowReleased) return;         // whatever lies in its way is hit
            _flight.Kill();
            _shotSFX.Play();
            Win(0.5f);
        });
        _button->onClick += [this] { Shoot(); };
    }

    Vec2 Direction() const {
        Vec2 way = _aim->WorldAt() - _arrowSp;
        return way / std::max(Length(way), 0.00001f);
    }

    void OnAfterFrame() override {
        if (!_arrowReleased) _arrow->turn = AngleOf(Direction());
    }

    void Shoot() {
        _button->isActive = false;
        _arrowReleased = true;
        _done = _aimTouching;
        _arrowSFX.Play();
        _flight = MoveTo(_arrow, _aim->WorldAt() + Direction() * 5, 5).SetSpeedBased().SetEase(Ease::Linear);
        _flight.OnComplete([this] {
            _arrow->SetWorldAt(_arrowSp);
            _arrowReleased = false;
            _button->isActive = true;
            Say(dove, "Coo. Missed. As always.");
        });
    }
};
