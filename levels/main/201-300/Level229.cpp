// A stone archer always shoots the same way. The target can be moved.
#include "game/play/Level.h"

class Level229 : public MainLevelBase {
    FIELD(TriggerEmitter*, _targetTE);
    FIELD(Dragger*, sight);
    FIELD(Toucher*, _button);
    FIELD(SceneObject*, _arrow, _aim, dove, statue);
    FIELD(std::vector<SceneObject*>, old);
    FIELD(SoundGroup, _shotSFX, _arrowSFX);

    bool _arrowReleased = false, _isPressedAgain = false;
    Vec2 _arrowSp;
    Tween _flight;

    void OnStart() override {
        _arrowSp = _arrow->WorldAt();
        _targetTE->OnStay("CustomTag1", [this] {
            if (!_arrowReleased || IsOver) return;  // whatever lies in its way is hit
            _flight.Kill();
            MoveTo(_arrow, MoveTowards(_arrow->WorldAt(), _targetTE->object->WorldAt(), 0.3f), 0.06f);
            _shotSFX.Play();
            Marvel();
        });
        sight->onDragEnded += [this] { Say(dove, "Coo. Stone doesn't turn."); };
        _button->onClick += [this] { Shoot(); };
    }

    // Three hundred years without a hit, and without a word.
    Task<> Marvel() {
        Win(3.4f);
        Hide(_button);
        Say(dove, "COO?!");
        co_await Seconds(0.7f);
        Tweens::Kill(dove);
        TurnBy(dove, -180, 0.8f);
        co_await JumpTo(dove, {-0.5f, -3}, 0.5f, 1, 0.9f);
        co_await Seconds(0.5f);
        Say(statue, "Finally.");
    }

    Vec2 Direction() const {
        Vec2 way = _aim->WorldAt() - _arrowSp;
        return way / std::max(Length(way), 0.00001f);
    }

    void OnAfterFrame() override {
        if (!_arrowReleased) _arrow->turn = AngleOf(Direction());
    }

    bool LiesWithOldArrows() const {
        return std::any_of(old.begin(), old.end(), [this](SceneObject* arrow) {
            return Distance(arrow->WorldAt(), _targetTE->object->WorldAt()) < 0.8f;
        });
    }

    // Where all the others came down, this one does, too.
    void ComeDown() {
        Vec2 target = _targetTE->object->WorldAt();
        _arrow->SetWorldAt(target + Vec2{1.5f, 4});
        _arrow->turn = AngleOf(Vec2{-1.5f, -4});
        _flight = MoveTo(_arrow, target, 0.6f).SetEase(Ease::Linear);
        _flight.OnComplete([this] { Miss(); });  // the target was pulled away
    }

    void Miss() {
        _arrow->SetWorldAt(_arrowSp);
        _arrowReleased = false;
        if (std::exchange(_isPressedAgain, false)) Shoot();
        else Say(dove, "Coo. Missed. As always.");
    }

    void Shoot() {
        if (std::exchange(_arrowReleased, true)) {   // the next one waits until this one is down
            _isPressedAgain = true;
            return;
        }
        _arrowSFX.Play();
        _flight = MoveTo(_arrow, _aim->WorldAt() + Direction() * 5, 5).SetSpeedBased().SetEase(Ease::Linear);
        _flight.OnComplete([this] {
            if (LiesWithOldArrows()) ComeDown();
            else Miss();
        });
    }
};
