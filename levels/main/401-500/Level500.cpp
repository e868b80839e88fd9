// He opens his mouth for chicken only, and shuts his eyes when he does. That's the moment for greens.
#include "game/play/Level.h"

class Level500 : public MainLevelBase {
    FIELD(TriggerEmitter*, handTE, turviMouthTE);
    FIELD(SceneObject*, chickenAnimation, turviFirstFace, turviOpenMouthFace, turviShockedFace, turviAngryFace);
    FIELD(TweenAnimation*, turviEatAnimation);
    FIELD(std::vector<Dragger*>, broccoliDraggers);
    FIELD(SceneObject*, zezid, zezidSmileFace, zezidHappyFace);
    FIELD(std::vector<TweenAnimation*>, turviAngryAnimations);
    FIELD(CharacterAnimController*, tarvo);
    FIELD(SceneObject*, eater);
    FIELD(SoundGroup, _whirrSFX, _mouthSFX, _eatSFX, _shortYellSFX, _tablewareSFX);

    Task<> turviHeadAnimation;
    int eatenBroccoli = 0;

    void OnStart() override {
        _whirrSFX.Play();
        turviMouthTE->isActive = false;
        for (Dragger* broccoli : broccoliDraggers) broccoli->isActive = false;
        handTE->OnEnter("CustomTag1", [this](Collider& chicken) {
            if (!std::exchange(handTE->isActive, false)) return;
            ReplaceWith(chicken.object, chickenAnimation, false);
            WaitAndDo(1, [this] { OpenTurviMouth(); });
        });
        turviMouthTE->OnEnter("CustomTag2", [this](Collider& broccoli) {
            Hide(broccoli.object);
            PlayTurviEatAnimation();
            if (++eatenBroccoli == 3) MakeWinWithAnimations();
        });
        turviHeadAnimation = AnimateTurvoHeadCor();
    }

    Task<> AnimateTurvoHeadCor() {
        for (;;) {
            turviFirstFace->scale.x *= -1;
            co_await Seconds(1);
        }
    }

    void OpenTurviMouth() {
        turviHeadAnimation.Cancel();
        ReplaceWith(turviFirstFace, turviOpenMouthFace, false);
        turviMouthTE->isActive = true;
        AnswerLater(eater);
        AnswerLater(handTE);
        for (Dragger* broccoli : broccoliDraggers) broccoli->isActive = true;
        _mouthSFX.Play();
    }

    void PlayTurviEatAnimation() {
        turviEatAnimation->Restart();
        _eatSFX.Play();
    }

    Task<> MakeWinWithAnimations() {
        Win(2);
        co_await Seconds(1);
        ReplaceWith(turviOpenMouthFace, turviShockedFace, false);
        co_await Seconds(0.5f);
        ReplaceWith(turviShockedFace, turviAngryFace, false);
        tarvo->PlayAnim("level500_tarvo_indignant");
        zezid->scale.x *= -1;
        MoveBy(zezid, {0.4f, 0}, 0);
        ReplaceWith(zezidSmileFace, zezidHappyFace, false);
        for (TweenAnimation* animation : turviAngryAnimations) animation->Play();
        _shortYellSFX.Play();
        _tablewareSFX.Play(0.2f);
    }
};
