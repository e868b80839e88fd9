// Don't jump yet: the pool is a puddle. But pools can be pulled.
#include "game/play/Level.h"

// Judges a jump by how far the pool has been stretched. The button and the diver's own body both
// lead to Jump, which may warn once, then plays the dive and measures the depth again on landing.
// That second measurement decides between win and loss, so the pool stays active during the dive
// and is locked just before it.
class Level48 : public MainLevelBase {
    FIELD(Stretcher*, pool);
    FIELD(Toucher*, jumpButton);
    FIELD(TweenAnimation*, diver);
    FIELD(SceneObject*, normalBody, failBody, finalPoint);
    FIELD(SoundGroup, splashSFX, appearSFX);
    FIELD(Picture*, waterSplash1, waterSplash2);

    bool _hasAppeared = false, _isWarned = false;
    float _startTurn = 0;

    void OnCreate() override {
        _startTurn = diver->object->turn;
        pool->onStretch += [this](Vec2 size) {
            if (size.y > pool->minSize.y && !std::exchange(_hasAppeared, true)) appearSFX.Play();
            if (IsDeepEnough()) AnswerLater(pool);
        };
        // By reference, because the handlers have to hang on the pool's own options and not on
        // copies.
        for (auto& wrongWay : pool->Get<Swiper>()->swipeOptions)
            wrongWay.onSwiped += [this] { Say(pool, "I like it here. I'm only too shallow."); };
        jumpButton->onRelease += [this] { Jump(); };  // also who swipes it to the pool
        normalBody->Get<Toucher>()->onRelease += [this] {  // tapped, or pulled to the water
            // Jump hides the button as it begins, so a tap on the diver in mid-air does not start
            // a second dive.
            if (!jumpButton->object->IsShown()) return;
            if (IsDeepEnough()) Jump();
            else Say(diver, "From here it looks like a puddle.");
        };
    }

    // Less than 1 short of the full height will do: with a maximum of 5, a height of 4.2 is enough
    // and 4 is not.
    bool IsDeepEnough() const { return pool->maxSize.y - pool->Size.y < 1; }

    Task<> Jump() {
        // Taken before the dive and kept for the words after a failed one, whatever happens to the
        // pool meanwhile.
        bool isHalfDone = !IsDeepEnough() && pool->Size.y > pool->minSize.y + 0.1f;
        if (isHalfDone && !std::exchange(_isWarned, true)) {
            Say(diver, "Still too shallow!");
            co_return;
        }
        Hide(jumpButton);
        splashSFX.Play(IsDeepEnough() ? 0.5f : 0.8f);
        co_await diver->Play();
        pool->isActive = false;                  // until then, a quick hand can still save him
        bool isDeepEnough = IsDeepEnough();
        WaterSplash();
        if (isDeepEnough) {
            Win(2.2f);
            TurnTo(diver, _startTurn, 0.5f);
            co_await MoveTo(diver, finalPoint->WorldAt(), 0.5f);
            Show(jumpButton);                    // does what it says
            TurnBy(jumpButton, -372, 0.8f);
            splashSFX.Play(0.6f);
            co_await JumpTo(jumpButton, {-0.3f, -1.2f}, 2.2f, 1, 0.8f);
            WaterSplash();
        } else {
            ReplaceWith(normalBody, failBody);
            Say(failBody, isHalfDone ? "Still too shallow!" : "That was no pool!");
            Fail(0);
        }
    }

    // Jump does not wait for this. Its second call comes about 1.3 s after the first, when the 0.5
    // s here are over; closer together, the first Hide would cut the second splash short.
    Task<> WaterSplash() {
        float side = 1;
        for (Picture* splash : {waterSplash1, waterSplash2}) {
            Show(splash);
            FadeTo(splash, 0, 0.5f).From();
            MoveBy(splash, {0.2f * side, 0.1f}, 0.5f);
            side = -side;
        }
        co_await Seconds(0.5);
        Hide(waterSplash1);
        Hide(waterSplash2);
    }
};
