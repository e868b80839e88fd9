// A button that says jump, and a cat that is too small for it. In games, mushrooms help.
#include "game/play/Level.h"

class Level365 : public MainLevelBase {
    FIELD(TriggerEmitter*, catTE);
    FIELD(Toucher*, jumpButton);
    FIELD(Dragger*, mushroomDragger);
    FIELD(SceneObject*, correctJumpPoint, wrongJumpPoint, catPivot, splash);
    FIELD(SoundGroup, _meowSFX, _powerSFX, _sadcatSFX, splashSFX);

    float catScaleMultiplier = 1.5f;
    bool isCatBig = false;
    bool isOnCoil = false;

    void OnCreate() override {
        catTE->OnEnter("CustomTag1", [this] {
            _powerSFX.Play();
            mushroomDragger->isActive = false;
            Hide(mushroomDragger);
            isCatBig = true;
            AnswerLater(catTE);
            ScaleTo(catPivot, catScaleMultiplier, 0.5f).SetEase(Ease::OutBack);
        });
        catTE->OnEnter("Object", [this](Collider& coil) {
            if (isCatBig || isOnCoil) return;
            isOnCoil = true;
            auto* dragger = coil.Get<Dragger>();
            dragger->CancelDrag(false);
            dragger->isActive = false;
            coil.object->SetWorldAt(catPivot->WorldAt() + Vec2{0, 0.3f});
            catPivot->SetWorldAt(catPivot->WorldAt() + Vec2{0, 0.55f});
            _powerSFX.Play();
            Say(catTE, "Meow! Now I'll get really high!");
        });
        jumpButton->onClick += [this] {
            jumpButton->isActive = false;
            if (isCatBig) {
                JumpTo(catPivot, correctJumpPoint->WorldAt(), 0.5f, 1, 1);
                _meowSFX.Play();
                Win(1);
                return;
            }
            if (isOnCoil) {                  // high is not far
                MoveBy(catPivot, {0.6f, 9}, 1.2f).SetEase(Ease::OutQuad);
                _sadcatSFX.Play();
                Say(jumpButton, "High, yes. But not far!");
                Fail(2);
                return;
            }
            JumpTo(catPivot, wrongJumpPoint->WorldAt(), 3.5f, 1, 2).OnComplete([this] {
                Show(splash);
                splashSFX.Play();
                Say(catTE, "Blub! I'm too small for that!");
            });
            _sadcatSFX.Play();
            Fail(2);
        };
    }
};
