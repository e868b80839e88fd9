// An old rope bridge, and four things that keep Tarvo from crossing it.
#include "game/play/Level.h"

// Counts four repairs and sends Tarvo across after the last. Each trigger turns a tagged thing
// into a step: pail on the tree, sap on the bridge, rope tied, sign chopped. Every step ends in
// CountStep, which starts Cross or hints at what is left; Mend and Chop get there only when their
// animations are over. The hint reads what is shown and the two flags, so these must be up to date
// before CountStep.
class LevelD32 : public MainLevelBase {
    FIELD(TriggerEmitter*, _tree, _bridge, _tarvo, _signBoard);
    FIELD(SceneObject*, _sadFace, _happyFace, _animatedAxe, _treeBucket, _grabbingRope, _brokenBoard);
    FIELD(SceneObject*, oldDeck, newDeck, elephant);
    FIELD(Dragger*, _filledBucket);
    FIELD(Swiper*, sending);
    FIELD(std::vector<Picture*>, _damagedRopes);
    FIELD(std::vector<SceneObject*>, _animatedBuckets);
    FIELD(PictureName, _fineRope);
    FIELD(SoundGroup, dripSFX, glueSFX, ropeSFX, axeSFX, breakSFX, stompSFX, creakSFX);

    static constexpr float WAIT = 1;
    int _steps = 0;
    bool _isMended = false, _isOpen = false;

    void OnStart() override {
        _tree->OnEnter("CustomTag1", [this](Collider& pail) {
            ReplaceWith(pail.object, _treeBucket);
            dripSFX.Play();
            WaitAndDo(0.2f, [this] { _filledBucket->isActive = true; });  // it fills quickly
            CountStep();
        });
        _bridge->OnEnter("CustomTag2", [this](Collider& sap) { Mend(sap.object); });
        for (TriggerEmitter* end : {_tarvo, _bridge, _tree, _signBoard}) end->OnEnter("CustomTag3", [this](Collider& rope) { Tie(rope.object); });
        sending->onSwiped += [this] { SayWhatIsMissing(); };
        _signBoard->OnEnter("CustomTag4", [this](Collider& axe) { Chop(axe.object); });
    }

    void Tie(SceneObject* rope) {
        ReplaceWith(rope, _grabbingRope);
        ropeSFX.Play();
        CountStep();
    }

    // The bridge counts when its last rope is fine.
    Task<> Mend(SceneObject* sap) {
        Hide(sap);
        Show(_animatedBuckets[0]);
        // Bucket and rope share an index, one pair a second, so there must be at least as many
        // buckets as ropes. With three of each the deck changes after 3 s, and the size check
        // keeps the last round from asking for a fourth bucket.
        for (size_t rope = 0; rope < _damagedRopes.size(); ++rope) {
            co_await Seconds(WAIT);
            glueSFX.Play();
            _damagedRopes[rope]->Become(_fineRope);
            Hide(_animatedBuckets[rope]);
            if (rope + 1 < _animatedBuckets.size()) Show(_animatedBuckets[rope + 1]);
        }
        _isMended = true;
        AnswerLater(_tarvo);
        ReplaceWith(oldDeck, newDeck);
        CountStep();
    }

    Task<> Chop(SceneObject* axe) {
        ReplaceWith(axe, _animatedAxe);
        axeSFX.Play();
        co_await Seconds(WAIT);
        breakSFX.Play();
        Hide(_animatedAxe);
        ReplaceWith(_signBoard, _brokenBoard);
        // Set before CountStep, or the hint would still point to the sign.
        _isOpen = true;
        CountStep();
    }

    void CountStep() {
        // Equal, not at least: a further count couldn't start Cross again.
        if (++_steps == 4) Cross();
        else SayWhatIsMissing();
    }

    void SayWhatIsMissing() {
        // The first match wins. With only the pail hung up the answer is the bridge, with only the
        // rope tied it is the sign. It stays the bridge while Mend is still at work.
        if (_steps < 4) Answer(_tarvo, _treeBucket->IsShown() && !_isMended ? "_bridge" : !_grabbingRope->IsShown() ? "rope" : !_isOpen ? "_signBoard" : !_isMended ? "_bridge" : "rope");
    }

    Task<> Cross() {
        Win(5.5f);
        _happyFace->Get<CharacterAnimController>()->PlayAnim("run");
        ReplaceWith(_sadFace, _happyFace);
        co_await MoveAlong(_tarvo, {{-1.2f, -1.2f}, {0.35f, -1.45f}, {1.6f, -1.2f}, {2.35f, -1.1f}}, 2).SetEase(Ease::Linear);
        _happyFace->Get<CharacterAnimController>()->PlayAnim("cheering");
        Show(elephant);                          // has waited for somebody to try it first
        stompSFX.Play();
        co_await MoveToX(elephant, 0.35f, 1.4f).SetEase(Ease::Linear);
        // Neither move is awaited, so deck and elephant sink together, about 3.4 s after Win: 2
        // for the walk and 1.4 for the elephant.
        MoveLocalBy(newDeck, {0, -0.3f}, 0.3f).SetEase(Ease::OutBack);
        MoveBy(elephant, {0, -0.6f}, 0.3f).SetEase(Ease::OutBack);
        creakSFX.Play();
        _happyFace->Get<CharacterAnimController>()->PlayAnim("scared");
        Answer(elephant, "_tarvo");
    }
};
