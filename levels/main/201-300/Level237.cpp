// A cat that hates water, and a sausage dog that can be pulled longer.
#include "game/play/Level.h"

class Level237 : public MainLevelBase {
    FIELD(Toucher*, jumpButton);
    FIELD(TriggerEmitter*, rightSideIndicator);
    FIELD(SceneObject*, dog, front, middle, bone, catTransform, correctJumpPointTransform, wrongJumpPointTransform);
    FIELD(SoundGroup, _slideSFX, _sadCatSFX);

    bool canJump = false;

    void OnStart() override {
        rightSideIndicator->OnEnter("CustomTag1", [this] {
            canJump = true;
            AnswerLater(dog);
            AnswerLater(middle);
        });
        rightSideIndicator->OnExit("CustomTag1", [this] { canJump = false; });
        catTransform->Get<Toucher>()->onRelease += [this] {  // led over by hand
            if (canJump && jumpButton->isActive) Go();
        };
        jumpButton->onClick += [this] { Go(); };
    }

    void Go() {
        if (!canJump && front->WorldAt().x > -0.95f) return Say(front, "I could be longer.");  // pulled, but not across
        jumpButton->isActive = false;
        if (canJump) {
            _slideSFX.Play();
            JumpTo(catTransform, correctJumpPointTransform->WorldAt(), 1.3f, 1, 1).SetEase(Ease::Linear);
            WaitAndDo(1, [this] {
                JumpTo(bone, front->WorldAt() + Vec2{0.2f, 0.1f}, 0.5f, 1, 0.4f);
                Say(front, "Woof! And I've got the bone!");
            });
            Win(2);
        } else {
            _sadCatSFX.Play();
            JumpTo(catTransform, wrongJumpPointTransform->WorldAt(), 3.5f, 1, 1.9f).SetEase(Ease::Linear).OnComplete([this] { Say(catTransform, "I said: NOT wet!"); });
            Fail(2);
        }
    }
};
