// A cat that hates water, and a sausage dog that can be pulled longer.
#include "game/play/Level.h"

class Level237 : public MainLevelBase {
    FIELD(Toucher*, jumpButton);
    FIELD(TriggerEmitter*, rightSideIndicator);
    FIELD(SceneObject*, catTransform, correctJumpPointTransform, wrongJumpPointTransform);
    FIELD(SoundGroup, _slideSFX, _sadCatSFX);

    bool canJump = false;

    void OnStart() override {
        rightSideIndicator->OnEnter("CustomTag1", [this] { canJump = true; });
        rightSideIndicator->OnExit("CustomTag1", [this] { canJump = false; });
        jumpButton->onClick += [this] {
            jumpButton->isActive = false;
            if (canJump) {
                _slideSFX.Play();
                JumpTo(catTransform, correctJumpPointTransform->WorldAt(), 1.3f, 1, 1).SetEase(Ease::Linear);
                Win(2);
            } else {
                _sadCatSFX.Play();
                JumpTo(catTransform, wrongJumpPointTransform->WorldAt(), 3.5f, 1, 2).SetEase(Ease::Linear);
                Fail(2);
            }
        };
    }
};
