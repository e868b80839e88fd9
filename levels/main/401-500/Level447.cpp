// A bull in love runs straight to his cow. If she stands behind the apple tree, he doesn't see the tree.
#include "game/play/Level.h"

class Level447 : public MainLevelBase {
    FIELD(Toucher*, fenceToucher);
    FIELD(SceneObject*, tree, removingFence, bullTransform, bullOutsideFenceDestinationTransform, cowTransform, treeDestinationTransform);
    FIELD(TriggerEmitter*, rightPlaceIndicator);
    FIELD(Dragger*, bouquet);
    FIELD(SceneObject*, bullstunFace, bullhappyFace, bullWalking, bullIdle, emilyHappyFace, emilySadFace, kiss, crush);
    FIELD(std::vector<TweenAnimation*>, apples);
    FIELD(SoundGroup, _softFallSFX, _bonkSFX, _angrySFX, _cabinetSFX);

    bool isCowInRightPlace = false, _wasWarned = false;

    void OnStart() override {
        rightPlaceIndicator->OnEnter("CustomTag1", [this] { isCowInRightPlace = true; });
        rightPlaceIndicator->OnExit("CustomTag1", [this] { isCowInRightPlace = false; });
        cowTransform->Get<Dragger>()->onDragEnded += [this] {
            Vec2 at = cowTransform->WorldAt();   // behind it is behind it, also up in its leaves
            if ((at.x > 0.65f || Distance(at, tree->WorldAt()) < 1.3f) && !std::exchange(isCowInRightPlace, true)) MoveTo(cowTransform, {2.1f, -1.5f}, 0.4f);
            if (isCowInRightPlace) Wait();
        };
        bouquet->onDragEnded += [this] {         // she comes to what smells so good
            Vec2 at = bouquet->object->WorldAt();
            if (at.x < 0.65f || at.y < -2.2f || !fenceToucher->isActive) return;
            if (Distance(at, cowTransform->WorldAt()) < 0.9f) return;  // eaten at once
            isCowInRightPlace = true;
            MoveTo(cowTransform, {2.1f, -1.5f}, 0.8f);
            Wait();
        };
        bullTransform->Get<Swiper>()->onSwiped += [this] {
            if (!fenceToucher->isActive) return;
            if (isCowInRightPlace) OpenFence();  // he only needed a push
            else Say(bullTransform, "I only run to Berta!");
        };
        fenceToucher->onRelease += [this] {
            if (!isCowInRightPlace && !std::exchange(_wasWarned, true)) {
                Say(emilySadFace, "Wait! He'd run straight to Berta and kiss her!");
                return;
            }
            OpenFence();
        };
    }

    void Wait() {                                // for him, behind the tree
        AnswerLater(bullTransform);
        Say(cowTransform, "Moo. Does he see the tree? He only ever sees ME.");
        if (_wasWarned && fenceToucher->isActive) OpenFence();  // it only waited for her
    }

    void OpenFence() {
        _cabinetSFX.Play();
        fenceToucher->isActive = false;
        Hide(removingFence);
        if (isCowInRightPlace) GoToTree();
        else GoToDirectlyCow();
    }

    void Charge() {
        cowTransform->Get<Dragger>()->isActive = false;
        ReplaceWith(bullIdle, bullWalking);
        _angrySFX.Play();
    }

    Task<> GoToTree() {
        Charge();
        co_await MoveTo(bullTransform, treeDestinationTransform->WorldAt(), 0.8f);
        _bonkSFX.Play();
        _softFallSFX.Play(0.5f);
        for (auto* apple : apples) apple->Play();
        ReplaceWith(bullhappyFace, bullstunFace);
        ReplaceWith(emilySadFace, emilyHappyFace);
        Win(4.2f);
        co_await Seconds(1.2f);
        Show(crush);                             // he has never been so close to her
        Say(bullTransform, "Berta! How you've grown!");
        co_await Seconds(1.7f);
        Say(cowTransform, "Moo. That's a tree, darling.");
    }

    Task<> GoToDirectlyCow() {
        Charge();
        Vec2 cow = cowTransform->WorldAt();
        co_await MoveTo(bullTransform, bullOutsideFenceDestinationTransform->WorldAt(), 0.5f);
        co_await MoveTo(bullTransform, cow + Vec2{-0.8f, 0}, 0.5f);
        Show(kiss);
        Fail(0.8f);
    }
};
