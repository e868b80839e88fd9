// A lady in white, a dog and a lot of mud. The branch is no bridge: the dog runs after it, with whoever holds the lead.
#include "game/play/Level.h"

class Level619 : public MainLevelBase {
    FIELD(std::vector<TriggerEmitter*>, failTE);
    FIELD(Snapper*, womanSnapper, branchSnapper);
    FIELD(Dragger*, womanDragger);
    FIELD(SceneObject*, releasedDogRope, womanHoldingIdleDogRope, jumpingDogRope);
    FIELD(SceneObject*, womanStanding, womanJumping, womanCrossed, womanHandRope, womanMuddy);
    FIELD(SceneObject*, dogStanding, dogRunning, dogParent, dogCrossPointTransform, womanFailMudPoint, caught);
    FIELD(SoundGroup, barkSFX, splatSFX, runSFX, whoopSFX);

    bool isWomanSnapped = false, _isWarned = false, _isExcited = false;

    void OnStart() override {
        for (TriggerEmitter* mud : failTE)
            mud->OnEnter("CustomTag1", [this](Collider& woman) { Touch(woman); });
        womanSnapper->onSnapped += [this](TriggerEmitter*) {
            isWomanSnapped = true;
            ReplaceWith(releasedDogRope, womanHoldingIdleDogRope);
            Show(womanHandRope);
            Say(womanStanding, "Good dog. Nice and slowly, please!");
        };
        branchSnapper->Get<Dragger>()->onDragStarted += [this] {
            if (!isWomanSnapped && !std::exchange(_isExcited, true)) Say(dogStanding, "A STICK! A STICK! And nobody's holding me!");
        };
        branchSnapper->onSnapped += [this](TriggerEmitter*) {
            branchSnapper->Get<Picture>()->order = 1;
            MoveDog();
        };
    }

    void Touch(Collider& woman) {
        if (isWomanSnapped) return;
        womanDragger->CancelDrag(false);
        if (!std::exchange(_isWarned, true)) {   // everybody tries that once
            womanDragger->ResetPosition();
            Say(womanStanding, "Eek! Not through the mud! Not in white!");
            return;
        }
        woman.SetEnabled(false);
        womanDragger->isActive = false;
        splatSFX.Play(0.4f);
        JumpTo(womanDragger, womanFailMudPoint->WorldAt(), 1, 1, 0.5f).OnComplete([this] { Show(womanMuddy); });
        TurnTo(womanDragger, 40, 0.5f);
        Fail(0.5f);
    }

    Task<> MoveDog() {
        barkSFX.Play();
        runSFX.Play(0.1f);
        ReplaceWith(dogStanding, dogRunning);
        if (isWomanSnapped) {
            ReplaceWith(womanHoldingIdleDogRope, jumpingDogRope);
            Hide(womanHandRope);
            ReplaceWith(womanStanding, womanJumping);
            whoopSFX.Play();
            Win(1);
        } else {
            ReplaceWith(releasedDogRope, jumpingDogRope);
            Say(womanStanding, "And me?");
            Fail(1);
        }
        WaitAndDo(0.5f, [this] { ReplaceWith(branchSnapper, caught); });
        co_await MoveTo(dogParent, dogCrossPointTransform->WorldAt(), 1).SetEase(Ease::Linear);
        ReplaceWith(dogRunning, dogStanding);
        ReplaceWith(jumpingDogRope, releasedDogRope);
        if (isWomanSnapped) ReplaceWith(womanJumping, womanCrossed);
    }
};
