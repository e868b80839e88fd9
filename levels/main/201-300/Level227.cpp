// A man counts sheep, but the first one can't jump so far. A cloud is light enough to stand on, for a sheep.
#include "game/play/Level.h"

class Level227 : public MainLevelBase {
    FIELD(TriggerEmitter*, _middlePiece);
    FIELD(Dragger*, _cloud);
    FIELD(Toucher*, _button);
    FIELD(SceneObject*, _cat, _correctJumpPos, _awake, _asleep, queue);
    FIELD(SoundGroup, _jumpSFX, _sadCatSFX);

    bool _cloudDone = false;

    void OnStart() override {
        _middlePiece->OnEnter("CustomTag1", [this] { PutCloud(); });
        _middlePiece->OnEnter("CustomTag2", [this] { Answer(_cat, "pillow"); });
        _cloud->onDragEnded += [this] {          // given to the sheep, under which nobody could take it up again
            if (!_cloudDone && Distance(_cloud->object->WorldAt(), _cat->WorldAt()) < 1) PutCloud();
        };
        _button->onClick += [this] { Jump(); };
        _cat->Get<Toucher>()->onRelease += [this] {  // sent, or led over by hand
            if (_cloudDone && _button->isActive) Jump();
        };
    }

    void PutCloud() {
        _cloud->isActive = false;
        _cloud->CancelDrag();
        MoveTo(_cloud, _middlePiece->object->WorldAt(), 0.2f);
        _cloudDone = true;
    }

    Task<> Follow() {
        co_await Seconds(0.1f);
        co_await JumpTo(queue, _middlePiece->object->WorldAt() + Vec2{0, 0.25f}, 1.3f, 1, 1);
        co_await JumpTo(queue, _correctJumpPos->WorldAt() + Vec2{-0.6f, -0.1f}, 1, 1, 0.8f);
        co_await Seconds(0.5f);
        Say(queue, "Woof! I mean: baa.");        // it's only number one that is a sheep
    }

    Task<> Jump() {
        _button->isActive = false;
        _jumpSFX.Play();
        co_await JumpTo(_cat, _middlePiece->object->WorldAt() + Vec2{0, 0.3f}, 1.3f, 1, 1);
        // It may come while she is in the air, be held there by a finger, or hang above the gap or at its edge.
        Vec2 off = _cloud->object->WorldAt() - _middlePiece->object->WorldAt();
        if (!_cloudDone && ((std::abs(off.x) < 0.6f && off.y > 0) || Length(off) < 1.7f)) PutCloud();
        if (_cloudDone) {
            Win(4);
            Follow();
            _jumpSFX.Play();
            co_await JumpTo(_cat, _correctJumpPos->WorldAt(), 1.3f, 1, 1);
            ReplaceWith(_awake, _asleep);
            co_return;
        }
        Fail(1);
        _sadCatSFX.Play();
        Say(_awake, "Zero. Still zero.");
        MoveBy(_cat, {0, -5}, 2).SetEase(Ease::Linear);
    }
};
