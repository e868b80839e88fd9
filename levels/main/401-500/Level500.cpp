// He opens his mouth for chicken only, and shuts his eyes when he does. That's the moment for greens.
#include "game/play/Level.h"

class Level500 : public MainLevelBase {
    FIELD(TriggerEmitter*, handTE, turviMouthTE, plane);
    FIELD(SceneObject*, chickenAnimation, turviFirstFace, turviOpenMouthFace, turviShockedFace, turviAngryFace);
    FIELD(TweenAnimation*, turviEatAnimation);
    FIELD(std::vector<Dragger*>, broccoliDraggers);
    FIELD(SceneObject*, zezid, zezidSmileFace, zezidHappyFace);
    FIELD(std::vector<TweenAnimation*>, turviAngryAnimations);
    FIELD(CharacterAnimController*, tarvo);
    FIELD(Toucher*, dish);
    FIELD(SceneObject*, eater);
    FIELD(SoundGroup, _whirrSFX, _mouthSFX, _eatSFX, _shortYellSFX, _tablewareSFX);

    Task<> turviHeadAnimation;
    int eatenBroccoli = 0;
    bool _isLoaded = false;

    void OnStart() override {
        _whirrSFX.Play();
        turviMouthTE->isActive = false;
        for (Dragger* broccoli : broccoliDraggers) broccoli->isActive = false;
        handTE->OnEnter("CustomTag1", [this](Collider& chicken) {
            if (!std::exchange(handTE->isActive, false)) return;
            ReplaceWith(chicken.object, chickenAnimation, false);
            for (Dragger* broccoli : broccoliDraggers) broccoli->isActive = true;    // quick hands are on their way already
            WaitAndDo(0.5f, [this] { OpenTurviMouth(); });
        });
        turviMouthTE->OnEnter("CustomTag2", [this](Collider& broccoli) {
            Hide(broccoli.object);
            PlayTurviEatAnimation();
            if (++eatenBroccoli == 3) MakeWinWithAnimations();
            else if (eatenBroccoli == 1) FollowIn();
        });
        dish->onRelease += [this] {              // the whole plate: the first one jumps, the others follow
            if (turviMouthTE->isActive) JumpIn(broccoliDraggers[0]);
            else Answer(broccoliDraggers[0], "poke");
        };
        for (Dragger* broccoli : broccoliDraggers)
            broccoli->onDragEnded += [this, broccoli] {          // only tapped
                if (broccoli->WayFromHome() < 0.2f) JumpIn(broccoli);
            };
        plane->Get<Dragger>()->onDragEnded += [this] {
            if (plane->Get<Dragger>()->WayFromHome() > 0.2f) return;
            auto passenger = std::ranges::find(broccoliDraggers, plane->object, [](Dragger* broccoli) { return broccoli->object->Parent(); });
            if (passenger != broccoliDraggers.end()) JumpIn(*passenger);
        };
        plane->OnEnter("CustomTag2", [this](Collider& broccoli) { Load(broccoli.object); });
        plane->Get<Dragger>()->onDrag += [this] {                // taken along on its way to the mouth
            for (Dragger* broccoli : broccoliDraggers)
                if (!_isLoaded && Distance(broccoli->object->WorldAt(), plane->object->WorldAt()) < 0.5f) Load(broccoli->object);
        };
        turviHeadAnimation = AnimateTurvoHeadCor();
    }

    void Load(SceneObject* broccoli) {
        if (eatenBroccoli != 0 || broccoli->Parent() == plane->object) return;
        _isLoaded = true;
        broccoli->Get<Dragger>()->CancelDrag(false);
        broccoli->SetParent(plane->object);
        broccoli->Get<Picture>()->order = 6;                     // the finger takes the plane
        MoveLocalTo(broccoli, {0, 0.3f}, 0.2f);
        if (turviMouthTE->isActive) Say(plane, "Brrrm! And the hangar is OPEN!");
        else Answer(plane, "_broccoli");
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
        _mouthSFX.Play();
    }

    void JumpIn(Dragger* broccoli) {
        if (eatenBroccoli != 0 || !turviMouthTE->isActive) return;
        broccoli->CancelDrag();
        JumpTo(broccoli, turviMouthTE->object->WorldAt() + Vec2{0, 0.15f}, 0.8f, 1, 0.5f);
    }

    // The others don't want to be left behind.
    Task<> FollowIn() {
        for (Dragger* broccoli : broccoliDraggers) {
            if (!broccoli->object->IsShown()) continue;
            co_await Seconds(0.5f);
            broccoli->isActive = false;
            Say(broccoli, "Wait for me!");
            JumpTo(broccoli, turviMouthTE->object->WorldAt() + Vec2{0, 0.15f}, 0.8f, 1, 0.5f);
        }
    }

    void PlayTurviEatAnimation() {
        turviEatAnimation->Restart();
        _eatSFX.Play();
    }

    Task<> MakeWinWithAnimations() {
        Win(3);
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
        Say(eater, "That was GOOD! How dare you?!");
    }
};
