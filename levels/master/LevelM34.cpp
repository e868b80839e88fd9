// Four doughnuts, the hot red one last. One of the others makes him sleep, and only cold water wakes him. Meanwhile a brown
// one has got onto his cap.
#include "game/play/Level.h"

class LevelM34 : public MainLevelBase {
    static constexpr int TOTAL_MUSHROOM_COUNT = 4;
    FIELD(TriggerEmitter*, mushroomTrigger, waterWell);
    FIELD(SceneObject*, smileFace, deadFace, sleepingFace, sleepSign, openMouth, stars, fireBreath, manPivot, bucketTarget, dough, baked);
    FIELD(Dragger*, bucketFull);
    FIELD(std::vector<Dragger*>, plain);
    FIELD(Picture*, waterSplash);
    FIELD(SoundGroup, eatSFX, sleepSFX, starsSFX, wellSFX, splashSFX);

    int _eaten = 0;
    bool _isSleeping = false, _isWaterReady = false, _isWet = false, _hasMissedIt = false;
    Dragger* _pillow = nullptr;

    void OnStart() override {
        mushroomTrigger->onTriggerEnter2D += [this](Collider& thing) {
            if (_isSleeping) {
                if (thing.HasTag("CustomTag5") && bucketFull->IsDragging) Wake();
            } else if (thing.HasTag("CustomTag1") && _pillow && _pillow->isActive && _eaten < TOTAL_MUSHROOM_COUNT - 1 && !std::exchange(_hasMissedIt, true)) {
                Say(manPivot, "Who took my brown doughnut?");    // the one on his cap is easily forgotten
            } else if (thing.HasTag("CustomTag1")) {
                bool isDessert = ++_eaten == TOTAL_MUSHROOM_COUNT;
                isDessert ? Win(3.6f) : Fail(1.8f);
                Eat(thing, [this, isDessert] {
                    ReplaceWith(smileFace, deadFace);
                    starsSFX.Play();
                    Say(manPivot, isDessert ? "Hot! Hot! Wonderful!" : "Hot! Now I can't taste the others!");
                    if (!isDessert) return;
                    Show(stars);
                    Show(fireBreath);
                    Bake();
                });
            } else if (thing.HasTag("CustomTag2")) {
                ++_eaten;
                Eat(thing, [this] {
                    ReplaceWith(smileFace, sleepingFace);
                    sleepSFX.Play();
                    mushroomTrigger->isActive = false;
                    TurnTo(manPivot, -70, 1).OnComplete([this] {
                        _isSleeping = true;
                        TakePillow();
                        AnswerLater(waterWell);
                        mushroomTrigger->isActive = true;
                        Show(sleepSign);
                        if (_isWaterReady) Wake();
                    });
                });
            } else if (thing.HasTag("CustomTag3")) {
                ++_eaten;
                Eat(thing, {});
            }
        };
        bucketFull->onDragEnded += [this] {      // held above him, or brought while he still sinks down
            Vec2 from = bucketFull->object->WorldAt() - bucketTarget->WorldAt();
            if (!sleepingFace->IsShown() || std::abs(from.x) >= 1.5f || from.y <= -1.5f) return;
            if (_isSleeping) Wake();
            else _isWaterReady = true;
        };
        waterWell->OnEnter("CustomTag4", [this](Collider& bucket) { Fill(bucket); });
    }

    // In his sleep he lays his head on a brown one. It sticks to his cap.
    void TakePillow() {
        for (Dragger* ring : plain) {
            if (!ring->isActive || ring->IsDragging) continue;
            _pillow = ring;
            ring->isActive = false;
            ring->object->SetParent(manPivot);
            JumpLocalTo(ring, {0.05f, 2.08f}, 0.4f, 1, 0.5f).OnComplete([ring] {
                ring->UpdateAutoResetPosition();
                ring->isActive = true;
            });
            return;
        }
    }

    // Who breathes fire needs no oven.
    Task<> Bake() {
        Show(dough);
        co_await JumpTo(dough, baked->WorldAt(), 0.5f, 1, 0.6f);
        co_await Seconds(0.5f);
        ReplaceWith(dough, baked, false);
        Hide(fireBreath);
        ReplaceWith(deadFace, smileFace);
        smileFace->Parent()->Get<CharacterAnimController>()->PlayAnim("cheering");
        co_await Seconds(0.5f);
        eatSFX.Play();
        ScaleTo(baked, 0.3f, 0.6f);
        co_await JumpTo(baked, openMouth->WorldAt(), 0.4f, 1, 0.6f);
        Hide(baked);
    }

    Task<> Eat(Collider& mushroom, std::function<void()> then) {
        mushroomTrigger->isActive = false;
        Show(openMouth);
        mushroom.SetEnabled(false);
        mushroom.Get<Dragger>()->CancelDrag();
        mushroom.Get<Dragger>()->isActive = false;
        mushroom.object->SetParent(openMouth);
        eatSFX.Play();
        MoveLocalTo(&mushroom, {}, 0.5f);
        co_await ScaleTo(&mushroom, 0, 0.5f);
        mushroomTrigger->isActive = true;
        Hide(openMouth);
        if (then) then();
        else smileFace->Parent()->Get<CharacterAnimController>()->PlayAnim("happy_idle");
    }

    void Fill(Collider& bucket) {
        bool isCarried = bucket.Get<Dragger>()->IsDragging;
        bucketFull->object->SetWorldAt(bucket.object->WorldAt());
        ReplaceWith(&bucket, bucketFull);
        bucketFull->UpdateAutoResetPosition(bucket.Get<Dragger>()->InitialPosition);
        wellSFX.Play();
        if (!isCarried || !Input::HandOver(*bucketFull->object)) bucketFull->ResetPosition();  // dipped in, and on to him
        ScaleBy(waterWell, {0.05f, 0.05f}, 0.2f).SetLoops(2, Loop::Yoyo);
    }

    Task<> Wake() {
        if (std::exchange(_isWet, true)) co_return;
        bucketFull->CancelDrag();
        bucketFull->isActive = false;
        bucketFull->object->SetParent(bucketTarget);
        MoveLocalTo(bucketFull, {}, 0.6f);
        co_await TurnTo(bucketFull, 0, 0.6f);
        Show(waterSplash);
        splashSFX.Play();
        co_await ScaleBy(bucketFull, {0.05f, 0.05f}, 0.2f).SetLoops(2, Loop::Yoyo);
        FadeTreeTo(bucketFull, 0, 0.2f);
        FadeTo(waterSplash, 0, 0.2f);
        Hide(sleepSign);
        ReplaceWith(sleepingFace, smileFace);
        _isSleeping = false;                     // he eats while he gets up
        co_await TurnTo(manPivot, 0, 1);
        if (_pillow && _pillow->isActive) Say(manPivot, "Who took my brown doughnut?");
    }
};
