// A frog jumps over the leaves as soon as there is a fly, with or without a cat on his back.
#include "game/play/Level.h"

class Level170 : public MainLevelBase {
    FIELD(SceneObject*, _frog, _combinedFrog, _bug, _firstLeaf, _startPoint, _endPoint, aunt);
    FIELD(std::vector<TriggerEmitter*>, _leaves);
    FIELD(std::vector<Dragger*>, pads);
    FIELD(TriggerEmitter*, _cat);
    FIELD(Toucher*, _hole);
    FIELD(SoundGroup, _frogSFX, _popSFX, _jumpSFX);

    SceneObject* jumpingFrog = nullptr;
    bool isBug = false, isCombined = false, _isJumping = false;
    bool _isFlyWanted = false;                   // for the cat, who waits while he hops back
    int _totalLeaves = 1;                        // one grows there already

    void OnCreate() override {
        jumpingFrog = _frog;
        Buzz();
        _cat->OnStay("CustomTag1", [this] {         // she may wait for him where he lands
            if (_isJumping || isCombined) return;
            ReplaceWith(_frog, _combinedFrog);
            jumpingFrog = _combinedFrog;
            Hide(_cat);
            isCombined = true;
            _frogSFX.Play();
            if (_isFlyWanted) LetFlyOut();
        });
        _cat->Get<Dragger>()->onDragEnded += [this] {
            Vec2 at = _cat->object->WorldAt();
            if (Distance(at, _firstLeaf->WorldAt()) < 0.6f || (at.x > -1.5f && at.y > -2.7f && at.y < -2.2f)) Answer(_leaves[0], "_cat");
            else if (at.x > 0 && at.y > -1.8f) Say(_cat, "I can't jump that far. Who can?");
            if (!_isJumping || isCombined || Distance(_cat->object->WorldAt(), _startPoint->WorldAt()) > 1) return;
            _cat->Get<Dragger>()->CancelDrag();
            _cat->object->SetWorldAt(_startPoint->WorldAt());
        };
        for (SceneObject* frog : {_frog, _combinedFrog}) frog->Get<Dragger>()->onDragEnded += [this, frog] {
            if (!_isJumping && frog->WorldAt().x > -1.6f) Answer(frog, "poke");  // he won't be carried over
        };
        for (TriggerEmitter* slot : _leaves) slot->OnEnter("CustomTag2", [this, slot](Collider& leaf) {
            if (leaf.Get<Dragger>()->isActive) Fill(slot, leaf.Get<Dragger>());  // or it has filled the gap beside
        });
        for (Dragger* leaf : pads) leaf->onDragEnded += [this, leaf] {  // wherever it falls into the water, it floats to a gap
            Vec2 at = leaf->object->WorldAt();
            auto gap = std::ranges::find_if(_leaves, [](auto* slot) { return slot->isActive; });
            if (leaf->isActive && gap != _leaves.end() && std::abs(at.x) < 1.7f && at.y > -2.9f && at.y < -1.2f) Fill(*gap, leaf);
        };
        _hole->onRelease += [this] {             // a fly that is pulled to the frog is out, too
            if (!_isJumping) return LetFlyOut();
            _isFlyWanted = Distance(_cat->object->WorldAt(), _startPoint->WorldAt()) < 0.3f;
            Answer(_hole, "poke");
        };
    }

    void Fill(TriggerEmitter* gap, Dragger* leaf) {
        gap->isActive = leaf->isActive = false;
        leaf->CancelDrag();
        leaf->object->SetWorldAt(gap->object->WorldAt() + Vec2{0, -0.3f});
        leaf->Get<Picture>()->order = -1;
        if (++_totalLeaves == 3) {
            AnswerLater(_cat);
            for (TriggerEmitter* slot : _leaves) AnswerLater(slot);
        }
        _popSFX.Play();
        DoFrogJump();
    }

    void LetFlyOut() {
        _hole->isActive = false;
        Show(_bug);
        isBug = true;
        if (_totalLeaves != 3) Say(_bug, "Bzz! Where are the leaves?");
        DoFrogJump();
    }

    // Somebody lives in that pipe.
    Task<> Buzz() {
        while (true) {
            co_await Seconds(7);
            if (IsOver) co_return;
            if (!isBug) Answer(_hole, "poke");
        }
    }

    Task<> DoFrogJump() {
        if (!isBug || _totalLeaves != 3 || std::exchange(_isJumping, true)) co_return;
        auto* frog = jumpingFrog->Get<Dragger>();
        frog->CancelDrag(true);
        frog->isActive = false;
        _hole->isActive = true;
        std::vector<Vec2> way{_startPoint->WorldAt(), _firstLeaf->WorldAt(), _leaves[0]->object->WorldAt(), _leaves[1]->object->WorldAt(), _endPoint->WorldAt()};
        for (size_t i = 1; i < way.size(); ++i) co_await Jump(way[i]);
        Hide(_bug);
        isBug = false;
        if (isCombined) {
            Win(3.2f);                           // the aunt isn't afraid of water
            Show(aunt);
            co_await MoveToX(aunt, -0.5f, 1.8f);
            Say(aunt, "Yoo-hoo! I'm coming to you!");
            co_return;
        }
        Say(_cat, "Hey! And me?");
        jumpingFrog->scale.x *= -1;
        for (size_t i = way.size() - 1; i-- > 0;) co_await Jump(way[i]);
        jumpingFrog->scale.x *= -1;
        frog->isActive = true;
        _isJumping = false;
    }

    Tween Jump(Vec2 to) {
        _jumpSFX.Play();
        return JumpTo(jumpingFrog, to, 0.35f, 1, 0.5f);
    }
};
