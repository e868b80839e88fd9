// A target that would rather not be hit. It dodges up or down, unless there's a wall on either side of it.
#include "game/play/Level.h"

class Level462 : public MainLevelBase {
    FIELD(KessaAnimController*, _kessa);
    FIELD(Dragger*, _kessaDragger);
    FIELD(Toucher*, _kessaToucher, _aim);
    FIELD(SceneObject*, _arrow, _target, _wallBack1, _wallFront1, _targetPiece, cheeky, scared, tickled);
    FIELD(std::vector<SceneObject*>, _spareArrows);
    FIELD(Swiper*, _wallBack, _wallFront);
    FIELD(SoundGroup, _arrowBowSFX, _slideSFX, _stoneSFX, _impactWoodSFX, _womanHappySFX);

    bool _done1 = false, _done2 = false, _isShooting = false, _isAsked = false;
    float _yPos = 0;
    Vec2 _arrowHome;

    void OnStart() override {
        _arrowHome = _arrow->at;
        _yPos = _kessaDragger->object->WorldAt().y;
        _kessa->PlayAnim("level230_kessa_idle");
        _kessaDragger->onDragStarted += [this] { _yPos = _kessaDragger->object->WorldAt().y; };
        _kessaToucher->onRelease += [this] {
            if (_isShooting) {                   // who has pushed both walls meanwhile needn't tell her twice
                _isAsked = !_wallBack->isActive && !_wallFront->isActive;
                return;
            }
            float height = _kessaDragger->object->WorldAt().y;
            bool isAiming = Input::At().x < _kessaDragger->object->WorldAt().x - 1.2f;     // a finger that draws the arrow's way
            bool isMoved = std::abs(height - std::exchange(_yPos, height)) > 0.1f;
            if (!isMoved || isAiming || (_done1 && _done2)) Shoot();     // between the walls any height will do
        };
        _aim->onClick += [this] {                // that's where she is to shoot
            if (_isShooting) _isAsked = true;
            else Shoot();
        };
        for (SceneObject* spare : _spareArrows) {        // brought to her, it's for shooting
            spare->Get<Dragger>()->onDragEnded += [this, spare] {
                if (!_isShooting && Distance(spare->WorldAt(), _kessaDragger->object->WorldAt() + Vec2{0, 1}) < 1.2f) Shoot();
            };
        }
        _wallBack->swipeOptions[0].onSwiped += [this] { Push(_wallBack, _wallBack1, _done1); };
        _wallFront->swipeOptions[0].onSwiped += [this] { Push(_wallFront, _wallFront1, _done2); };
        for (Swiper* wall : {_wallBack, _wallFront}) wall->swipeOptions[1].onSwiped += [this, wall] {
            bool isTargetPulled = !Input::Touches().empty() && Distance(Input::Touches()[0].startedAt, _target->WorldAt()) < 0.7f;
            if (!isTargetPulled) Say(_target, "Good idea! Even more room for me!");
            else if (wall == _wallBack) Push(wall, _wallBack1, _done1);      // it won't go, so the wall comes
            else Push(wall, _wallFront1, _done2);
        };
    }

    // A wall that is pushed while the arrow flies waits until the target is back.
    Task<> Push(Swiper* wall, SceneObject* pushed, bool& isDone) {
        wall->isActive = false;
        _stoneSFX.Play();
        if (_isShooting) Juice::Shake(wall->object);
        co_await Until([this] { return !_isShooting; });
        ReplaceWith(wall, pushed);
        isDone = true;
        if (!_done1 || !_done2) {
            Say(_target, "Ha! I've still got the other side.");
            co_return;
        }
        ReplaceWith(cheeky, scared);
        Say(_target, "Uh-oh.");
    }

    void SetTools(bool isActive) {
        _isShooting = !isActive;
        _kessaDragger->isActive = isActive;
    }

    // A finger on it is as good as two walls.
    bool IsHeld() const {
        return std::ranges::any_of(Input::Touches(), [this](const Touch& touch) {
            return touch.phase != TouchPhase::Ended && Distance(touch.at, _target->WorldAt()) < 0.7f;
        });
    }

    Task<> Shoot() {
        SetTools(false);
        bool isCaught = IsHeld() || (_done1 && _done2);
        if (isCaught) co_await MoveToY(_kessaDragger, _target->WorldAt().y - 1, 0.5f);
        _arrowBowSFX.Play(0.4f);
        _kessa->PlayAnim("level230_kessa_aim");
        co_await Seconds(0.6f);
        _arrow->SetParent(object);
        if (isCaught || IsHeld()) {              // the same finger may come while she aims
            MoveTo(_arrow, _target->WorldAt(), 0.7f).SetEase(Ease::Linear);
            co_await Seconds(0.4f);
            _kessa->PlayAnim("level230_kessa_happy");
            _impactWoodSFX.Play();
            co_await Seconds(0.3f);
            ReplaceWith(_arrow, _targetPiece);
            Hide(cheeky);
            ReplaceWith(scared, tickled);
            ShakePlace(_target, 1.5f, {0.08f, 0.02f});
            Say(_target, "Hee hee! It tickles!");
            _womanHappySFX.Play();
            co_await Seconds(1.6f);
            Win(2);                              // it has changed its mind
            for (SceneObject* wall : {_wallBack1, _wallFront1}) MoveBy(wall, {0, wall == _wallBack1 ? 0.5f : -0.9f}, 0.3f);
            _slideSFX.Play();
            co_await JumpTo(_target, {0, -1}, 0.4f, 3, 1);
            Say(_target, "Again! AGAIN!");
            co_return;
        }
        MoveBy(_arrow, {-10, 0}, 3);
        float height = _target->WorldAt().y;
        bool isDodging = std::abs(height - _arrow->WorldAt().y) < 0.5f;
        float ahead = _arrow->WorldAt().y - height;      // where it would have jumped to
        if (isDodging) {
            Dodge(_done1 ? Vec2{-0.2f, -0.5f} : Vec2{0.2f, 0.5f}, _done1 ? "Missed! I went down!" : "Missed! I went up!");
        } else if (!_done1 && !_done2 && std::abs(ahead) < 1.2f) {
            isDodging = true;
            Dodge(ahead > 0 ? Vec2{-0.2f, -0.5f} : Vec2{0.2f, 0.5f}, "Ha! I saw where you were looking!");
        }
        co_await Seconds(0.4f);
        _kessa->PlayAnim("level230_kessa_sad");
        if (_spareArrows.empty()) {
            Fail(0.5f);
            co_return;
        }
        co_await Seconds(1.1f);                  // there are more arrows
        Tweens::Kill(_arrow);
        _arrow->SetParent(_kessaDragger->object);
        _arrow->at = _arrowHome;
        Hide(_spareArrows.back());
        _spareArrows.pop_back();
        _kessa->PlayAnim("level230_kessa_idle");
        if (!isDodging) Say(_kessa, _spareArrows.empty() ? "Past it! And that's the last arrow." : "Past it! It didn't even have to dodge.");
        else Say(_kessa, _spareArrows.empty() ? "It dodges every time! And that's the last arrow." : "It dodges! Up or down, as it likes.");
        SetTools(true);
        if (!std::exchange(_isAsked, false)) co_return;
        co_await Until([this] { return _done1 && _done2; });
        if (!_isShooting) Shoot();
    }

    Task<> Dodge(Vec2 by, const char* words) {
        _slideSFX.Play();
        co_await MoveBy(_target, by, 0.2f);
        Say(_target, words);
        co_await Seconds(0.8f);
        _slideSFX.Play();
        MoveBy(_target, by * -1, 0.2f);
    }
};
