// A dog that flies for a ball. The photographer stands beyond the edge of the picture, and looks the other way.
#include "game/play/Level.h"

class Level638 : public MainLevelBase {
    FIELD(TriggerEmitter*, manOnPageLeftIndicatorTE);
    FIELD(DraggerMultiDrag*, pageDragger);
    FIELD(Toucher*, manToucher, manHoldingBallHand);
    FIELD(Dragger*, bone, net);
    FIELD(SceneObject*, energeticDogTransform, energeticDogIdleView, energeticDogJumpView, throwingBallObject, dogMouthBall,
          ballFailTargetPoint, ballWinTargetPoint, boyTransform, pictureObject, manSadFace, manHappyFace, boyStanding, boyJumping, clicks);
    FIELD(Shape*, flashSign);
    FIELD(SoundGroup, cameraSFX, throwSFX);

    bool pageDragged = false, isWarned = false;

    void OnStart() override {
        manOnPageLeftIndicatorTE->OnEnter("CustomTag1", [this] {
            pageDragger->isActive = manOnPageLeftIndicatorTE->isActive = false;
            MoveToX(pageDragger, -2.75f, 0.3f);  // until all of him can be seen
            boyTransform->scale = {-1, 1};
            pageDragged = true;
            Hide(clicks);
            AnswerLater(boyTransform);
            Say(boyStanding, "A flying dog? Ready when you are!");
        });
        // The ball may be thrown by hand, once the meadow lies still.
        for (Toucher* thrower : {manToucher, manHoldingBallHand}) thrower->onRelease += [this] {
            if (!manToucher->isActive) return;
            if (!pageDragged && (pageDragger->IsReallyDragging || !std::exchange(isWarned, true))) AskForPhotographer();
            else ThrowBall();
        };
        bone->onDragEnded += [this] {             // thrown up for the dog: a ball flies better
            if (!manToucher->isActive || bone->object->WorldAt().y < -1.3f) return;
            if (pageDragged) ThrowBall();
            else AskForPhotographer();
        };
        net->onDragEnded += [this] {              // held up for him
            if (manToucher->isActive && net->object->WorldAt().y > -1.3f) Answer(energeticDogTransform, "net");
        };
    }

    void AskForPhotographer() { Say(manSadFace, "Shall I throw? I can't see any photographer."); }

    void ThrowBall() {
        manToucher->isActive = pageDragger->isActive = false;
        if (pageDragged) ThrowBallToWinPoint();
        else ThrowBallToFailPoint();
    }

    Task<> ThrowBallToWinPoint() {
        boyTransform->GetOrAdd<Toucher>()->onPress += [this] { cameraSFX.Play(); };  // now is the moment
        ReplaceWith(energeticDogIdleView, energeticDogJumpView, false);
        ReplaceWith(manSadFace, manHappyFace, false);
        MoveBy(energeticDogTransform, {0, 1}, 1).SetEase(Ease::Linear);
        Throw();
        co_await JumpTo(throwingBallObject, ballWinTargetPoint->WorldAt(), 1, 1, 1);
        Hide(throwingBallObject);
        Show(dogMouthBall);
        ReplaceWith(boyStanding, boyJumping, false);
        co_await Seconds(0.1f);
        TakePicture();
    }

    Task<> TakePicture() {
        cameraSFX.Play();
        co_await FadeTo(flashSign, 1, 0.3f);
        Show(pictureObject);
        Win(1);
        FadeTo(flashSign, 0, 0.3f);
    }

    void ThrowBallToFailPoint() {
        Throw();
        JumpTo(throwingBallObject, ballFailTargetPoint->WorldAt(), 2, 1, 2);
        ReplaceWith(energeticDogIdleView, energeticDogJumpView, false);
        JumpTo(energeticDogTransform, energeticDogTransform->WorldAt(), 1, 1, 1);
        WaitAndDo(1.1f, [this] { Say(energeticDogJumpView, "Did you get me? … Nobody?"); });
        Fail(2);
    }

    void Throw() {
        Hide(manHoldingBallHand);
        Show(throwingBallObject);
        throwSFX.Play();
    }
};
