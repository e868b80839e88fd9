// A sad flower needs water, and what a cow leaves behind.
#include "game/play/Level.h"

// Runs a puzzle in which a flower has to be both watered and fertilized, in either order. Trigger
// handlers on the draggable things set two flags that are never cleared, and each path that sets
// one ends in Care(), which either says what is still lacking or plays the winning scene. Water
// comes from the bucket or from mary, fertilizer from poop dropped directly or by way of the
// bucket. The poop itself only appears through Feed(), a second after the hay is used up.
class Level253 : public MainLevelBase {
    FIELD(TriggerEmitter*, hay, bucket, poop);
    FIELD(SceneObject*, bucketWater, bucketPoop, cow, cowEating, flower, flowerSad, flowerHappy, mary, womanSad, womanHappy);
    FIELD(SoundGroup, waterSFX, eatingSFX, cowSFX, plopSFX, spillSFX);
    FIELD(float, animSpeed) = 0.5f;

    bool _flowerWatered = false, _flowerFertilized = false, _isBucketFull = false;

    void OnCreate() override {
        mary->Get<Dragger>()->onDragEnded += [this] { WaterWithTears(); };
        hay->OnEnter("CustomTag1", [this] { Feed(); });
        bucket->OnEnter("CustomTag2", [this](Collider& water) {
            water.SetEnabled(false);
            _isBucketFull = true;
            waterSFX.Play();
            Show(bucketWater);
            AnswerLater(bucket);
            ScaleBy(bucket, {0.1f, 0.1f}, animSpeed / 2).SetEase(Ease::OutQuad).SetLoops(2, Loop::Yoyo);
        });
        bucket->OnEnter("CustomTag4", [this] {   // who would take that in his hands?
            UseUp(poop);
            plopSFX.Play();
            Show(bucketPoop);
        });
        bucket->OnEnter("CustomTag3", [this] {
            // Read before the Hide() calls below, because the visibility of bucketPoop is the only
            // record that poop is in the bucket.
            bool hasPoop = bucketPoop->IsShown();
            if (!_isBucketFull && !hasPoop) return;
            // A bucket that brings poop alone stays in use, so it can still be filled with water
            // afterwards.
            if (_isBucketFull) UseUp(bucket);
            (_isBucketFull ? spillSFX : plopSFX).Play();
            _flowerWatered |= _isBucketFull;
            _flowerFertilized |= hasPoop;
            Hide(bucketWater);
            Hide(bucketPoop);
            Care();
        });
        poop->OnEnter("CustomTag3", [this] {
            UseUp(poop);
            plopSFX.Play();
            _flowerFertilized = true;
            Care();
        });
    }

    // Crying Mary is a watering can, too.
    void WaterWithTears() {
        Vec2 from = mary->Get<Dragger>()->InitialPosition, at = mary->WorldAt();
        // She has to be let go at least 0.3 below her starting height and within 1.1 of the flower
        // sideways. From a start at y = 2, a release at 1.8 is refused (1.8 > 1.7), while one at
        // 1.6 goes on.
        if (IsOver || at.y > from.y - 0.3f || std::abs(at.x - flower->WorldAt().x) > 1.1f) return;
        spillSFX.Play();
        _flowerWatered = true;
        Care();
    }

    void UseUp(TriggerEmitter* thing) {
        // Trigger and dragger are switched off before the shrinking starts, so the thing can't be
        // used a second time during those animSpeed seconds.
        thing->isActive = false;
        auto* dragger = thing->Get<Dragger>();
        dragger->isActive = false;
        dragger->CancelDrag();
        ScaleTo(thing, 0, animSpeed).SetEase(Ease::InBack).OnComplete([thing] { Hide(thing); });
    }

    Task<> Feed() {
        UseUp(hay);
        eatingSFX.Play();
        Show(cowEating);
        AnswerLater(cow);
        co_await Seconds(1);
        Show(poop);
        cowSFX.Play();
        ScaleTo(poop, 0, animSpeed).SetEase(Ease::OutBack).From();
    }

    void Care() {
        if (!_flowerWatered || !_flowerFertilized) {
            AnswerLater(flower);
            // Every caller has set one of the flags before, so not watered means here that she is
            // already fertilized.
            Say(flowerSad, _flowerWatered ? "Ahh! But I'm still hungry." : "Mmh! But I'm still thirsty.");
            ScaleBy(flowerSad, {0.1f, 0.1f}, animSpeed / 2).SetLoops(2, Loop::Yoyo);
            return;
        }
        ReplaceWith(flowerSad, flowerHappy);
        ScaleTo(flowerHappy, 0, animSpeed).SetEase(Ease::OutBack).From();
        ReplaceWith(womanSad, womanHappy);
        Win(4);
        // The three delays all count from this same moment, not from each other, and end within
        // the 4 seconds given to Win().
        WaitAndDo(0.8f, [this] { Say(flowerHappy, "The same again, please!"); });
        WaitAndDo(1.8f, [this] {
            cowSFX.Play();
            MoveBy(cow, {-6, 0}, 1.3f).SetEase(Ease::InQuad);
            MoveBy(flowerHappy, {-0.1f, 0.95f}, 0.8f).SetEase(Ease::OutBack);  // it was good stuff
            ScaleTo(flowerHappy, 2.2f, 0.8f).SetEase(Ease::OutBack);
            MoveBy(mary, {-1.75f, 0}, 0.8f);                                   // she peeps out beside it
        });
        WaitAndDo(2.7f, [this] { Say(womanHappy, "Who turned off the sun?"); });
    }
};
