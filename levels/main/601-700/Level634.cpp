// Three people at the border who don't look like their photo any more.
#include "game/play/Level.h"

// Lets three people be put right in any order, each with a done flag of their own. Several
// gestures lead to the same change, so each change is locked after its first success. Each of them
// then calls CheckWin, which therefore runs three times at most: twice the officer grumbles, the
// third time the bar opens.
class Level634 : public MainLevelBase {
    FIELD(Stretcher*, middleManStretcher);
    FIELD(Pincher*, middleManPincher);           // bigger is bigger
    FIELD(TriggerEmitter*, leftManHairTE);
    FIELD(Swiper*, rightWomanSwiper, legSwiper); // legs get longer downwards, too
    FIELD(Toucher*, shoulder);
    FIELD(SceneObject*, left, womanBody1, womanBody2, leftManPose1, leftManPose2, combAnimation, bar, oldPhoto, newPhoto);
    FIELD(CharacterAnimController*, officer, half);
    FIELD(SoundGroup, stretchSFX, combSFX, turnSFX, stampSFX, clickSFX);
    FIELD(Picture*, combing);
    FIELD(PictureName, fishBone);
    FIELD(SceneObject*, fish);

    bool leftDone = false, middleDone = false, rightDone = false;
    int _taps = 0;

    void OnStart() override {
        middleManStretcher->onStretch += [this](Vec2 size) {
            // Pulled to full height he is done while the finger is still down. The small tolerance
            // is for float sizes that don't meet exactly.
            if (middleDone || std::abs(size.y - middleManStretcher->maxSize.y) > 1e-4f) return;
            MakeTall();
        };
        middleManStretcher->onReleased += [this] {
            // Near enough is helped along: let go 0.3 short he grows the rest, 0.6 short he asks
            // for more, and 1.0 short nothing happens.
            float missing = middleManStretcher->maxSize.y - middleManStretcher->Size.y;
            if (middleDone || missing > 0.9f) return;
            if (missing > 0.45f) {
                Say(half, "Aah! A bit more!");
                return;
            }
            GrowBy(missing);
        };
        middleManPincher->onPinch += [this](float amount) {
            if (amount > 0.5f && !middleDone) GrowBy(middleManStretcher->maxSize.y - middleManStretcher->Size.y);
        };
        legSwiper->swipeOptions[0].onSwiped += [this] {
            if (!middleDone) GrowBy(middleManStretcher->maxSize.y - middleManStretcher->Size.y);
        };
        for (size_t aside : {1, 2}) legSwiper->swipeOptions[aside].onSwiped += [this] {
            Answer(middleManStretcher->object, "poke");
        };
        // Puts the scale back to 1 whether the pinch was enough or not. The lasting growth comes
        // from GrowBy, which changes the picture's size and not this scale.
        middleManPincher->onReleased += [this] { middleManPincher->object->scale = {1, 1}; };
        rightWomanSwiper->swipeOptions[0].onSwiped += [this] {
            if (Input::Touches().size() == 1) TurnRound();  // not by a second finger that pulls the man
        };
        shoulder->onClick += [this] {            // who is tapped there again and again turns round in the end
            // The taps are counted over the whole level and needn't be quick. If she was turned by
            // a swipe before, TurnRound ignores the third.
            if (++_taps == 3) TurnRound();
        };
        leftManHairTE->OnEnter("CustomTag1", [this](Collider& comb) {
            if (std::exchange(leftManHairTE->isActive, false)) Comb(comb.object);
        });
    }

    void TurnRound() {
        if (!std::exchange(rightWomanSwiper->isActive, false)) return;
        ReplaceWith(womanBody1, womanBody2);
        turnSFX.Play();
        rightDone = true;
        AnswerLater(rightWomanSwiper);
        CheckWin();
    }

    // half is moved up by just what is missing, so a second call would lift him too far. That's
    // why MakeTall sets middleDone at once and doesn't wait for the 0.2 seconds to pass.
    void GrowBy(float missing) {
        SizeTo(middleManStretcher->Get<Picture>(), middleManStretcher->maxSize, 0.2f);
        MoveLocalBy(half, {0, missing}, 0.2f);
        MakeTall();
    }

    void MakeTall() {
        middleManStretcher->isActive = middleManPincher->isActive = false;
        middleDone = true;
        AnswerLater(middleManStretcher);
        stretchSFX.Play();
        half->PlayAnim("happy_idle");
        CheckWin();
    }

    Task<> Comb(SceneObject* comb) {
        // The picture has to change before combAnimation is shown, or the fish would turn into a
        // comb for a moment.
        if (comb == fish) {                      // has teeth, too
            Say(left, "That's a FISH! … Though it does comb well.");
            combing->Become(fishBone);
        }
        ReplaceWith(comb, combAnimation);
        ReplaceWith(leftManPose1, leftManPose2);
        combSFX.Play();
        AnswerLater(left);
        co_await Seconds(1);
        MoveTo(combAnimation, comb->Get<Dragger>()->InitialPosition, 0.4f);
        // Set after the second of combing. If the other two are finished meanwhile, the officer
        // still complains, and the CheckWin below opens the bar.
        leftDone = true;
        CheckWin();
    }

    void CheckWin() {
        if (!leftDone || !middleDone || !rightDone) {
            Say(officer, "Better! But something is still wrong.");
            return;
        }
        officer->PlayAnim("cheering");
        TurnTo(bar, -65, 0.6f);
        stampSFX.Play();
        TakeANewOne();
    }

    Task<> TakeANewOne() {
        Win(3.4f);
        Say(officer, "Perfect! And now a new photo!");
        co_await Seconds(1.5f);
        clickSFX.Play();
        ReplaceWith(oldPhoto, newPhoto);
    }
};
