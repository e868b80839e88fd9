// A catapult out of a log and a jar. From each of three places it throws one block, and the pyramid grows.
#include "game/play/Level.h"

// Builds a catapult on the first page, rolls it to the second and lets it throw one block from
// each of three places. Log and then jar make it ready to drag; RollOver swaps it for the second
// page's machine, which starts at the left place. There Load and AnimateArm do a throw, FitWheel
// adds the two wheels, and Park settles it at the next place. IsFree decides when it may be
// dragged on, and has to be asked again after whatever could make it true. The third block to land
// wins.
class LevelM19 : public MainLevelBase {
    // The values serve as indexes: _isDone is read with the value itself, flags with one less, so
    // Left is _isDone[1] and flags[0]. A new place needs a longer array and another flag.
    enum class CatapultPlacement { None, Left, Middle, Right };
    FIELD(TriggerEmitter*, secondPageCatapultleftWhellTE, secongPageCatapultRightWhellTE, firstPageCatapultTE, pageTransitionCatapultIndicatorTE,
          rightPageCatapultTE, middlePlaceCatapultTE, rightPlaceCatapultTE);
    FIELD(SceneObject*, secondPageCatapultLeftWhellSnapped, secondPageCatapultRightWhellSnapped, firstPageCatapultArmPivot, secondPageCatapultArmPivot,
          firstPagePlacedPalmTreeAnimation, firstPageSnappedJar, throwingBlock, throwingBlockStartPoint, throwingBlockFinalPoint, royalCat, jar, pointer);
    FIELD(Dragger*, firstPageCatapultDragger, secondPageCatapultDragger);
    FIELD(std::vector<SceneObject*>, placingPyramits, flags);
    FIELD(std::vector<Dragger*>, wheel);
    FIELD(CharacterAnimController*, watcher, pharaoh);
    FIELD(SoundGroup, buildSFX, rollSFX, wheelSFX, throwSFX, landSFX);

    bool catapultAnimating = false, firstPageStickSnapped = false, leftWhellDone = false, rightWhellDone = false;
    bool _isDone[4] = {};                        // each place throws once
    CatapultPlacement catapultPlace = CatapultPlacement::None;
    int placedPyramitAmount = 0;

    void OnStart() override {
        // Neither machine may be dragged yet: the first waits for its jar, the second for whatever
        // IsFree asks.
        firstPageCatapultDragger->isActive = secondPageCatapultDragger->isActive = false;
        firstPageCatapultTE->OnEnter("CustomTag2", [this](Collider& log) {
            Hide(&log);
            Show(firstPagePlacedPalmTreeAnimation);
            Show(firstPageCatapultArmPivot);
            firstPageStickSnapped = true;
            AnswerLater(firstPageCatapultTE);
            buildSFX.Play();
            firstPageCatapultTE->object->GetOrAdd<Toucher>()->onRelease += [this] {  // tapped, or taken along too early
                if (jar->IsShownItself() && !Input::IsAt(jar, 0.7f)) Answer(jar, "poke");
            };
        });
        firstPageCatapultTE->OnEnter("CustomTag6", [this] {
            if (!firstPageStickSnapped) return;  // it slides home, and can be brought again
            Hide(jar);
            Show(firstPageSnappedJar);
            firstPageCatapultDragger->isActive = true;
            firstPageCatapultTE->isActive = false;
            buildSFX.Play();
            Answer(pharaoh, "site");
        });
        pageTransitionCatapultIndicatorTE->OnEnter("CustomTag3", [this](Collider& catapult) { RollOver(catapult.Get<Dragger>()); });
        secondPageCatapultleftWhellTE->OnEnter("CustomTag1", [this](Collider& wheel) {
            FitWheel(wheel, secondPageCatapultleftWhellTE, secondPageCatapultLeftWhellSnapped, leftWhellDone);
        });
        secongPageCatapultRightWhellTE->OnEnter("CustomTag1", [this](Collider& wheel) {
            FitWheel(wheel, secongPageCatapultRightWhellTE, secondPageCatapultRightWhellSnapped, rightWhellDone);
        });
        middlePlaceCatapultTE->OnEnter("CustomTag5", [this] { Park(middlePlaceCatapultTE, CatapultPlacement::Middle); });
        rightPlaceCatapultTE->OnEnter("CustomTag5", [this] { Park(rightPlaceCatapultTE, CatapultPlacement::Right); });
        // A wheel lying under the finger is fitted first. Without one the answer depends on the
        // place: "poke" while its block is still to be thrown, "flag" once it has been.
        secondPageCatapultDragger->object->GetOrAdd<Toucher>()->onRelease += [this] {  // at each flag it waits for a block first
            for (Dragger* one : wheel)           // or is pulled to its wheel
                if (one->object->IsShown() && Input::IsAt(one, 0.6f)) return FitWheel(*one->Get<Collider>());
            Answer(secondPageCatapultDragger, _isDone[int(catapultPlace)] ? "flag" : "poke");
        };
        for (Dragger* one : wheel) one->onDragEnded += [this, one] {
            if (catapultPlace == CatapultPlacement::None && one->WayFromHome() > 0.5f) Say(watcher, "Bring the machine HERE!");
        };
        rightPageCatapultTE->OnEnter("CustomTag4", [this](Collider& block) { Load(block); });
        rightPageCatapultTE->OnEnter("CustomTag1", [this](Collider& wheel) { FitWheel(wheel); });
    }

    void FitWheel(Collider& wheel) {             // anywhere on it: it finds its axle
        // The first wheel goes to the left axle, the next to the right. A third would be turned
        // away by the isDone test in the longer FitWheel.
        if (leftWhellDone) FitWheel(wheel, secongPageCatapultRightWhellTE, secondPageCatapultRightWhellSnapped, rightWhellDone);
        else FitWheel(wheel, secondPageCatapultleftWhellTE, secondPageCatapultLeftWhellSnapped, leftWhellDone);
    }

    Task<> RollOver(Dragger* catapult) {
        // An unfinished machine has its dragger off and is turned back here. Switching it off
        // below also stops a second touch from starting the roll again.
        if (!catapult || !catapult->isActive) co_return;
        catapult->CancelDrag();
        catapult->isActive = false;
        rollSFX.Play();
        ShakeTurn(pointer, 1);                   // that way
        co_await MoveBy(catapult, {2, 0}, 1);
        Hide(catapult);
        Show(secondPageCatapultDragger);
        catapultPlace = CatapultPlacement::Left;
        secondPageCatapultDragger->UpdateAutoResetPosition();
    }

    // Both wheels, a block thrown from this very place, and no throw under way. After Park the new
    // place has no throw yet, so the machine is held there until it has one.
    bool IsFree() const { return leftWhellDone && rightWhellDone && _isDone[int(catapultPlace)] && !catapultAnimating; }

    void FitWheel(Collider& wheel, TriggerEmitter* axle, SceneObject* snapped, bool& isDone) {
        // The same tag is heard by both axles and by the whole machine, so one wheel can arrive
        // here twice. Once fitted it is hidden, and the second call must not put it on the other
        // axle.
        if (isDone || !wheel.object->IsShown()) return;
        Hide(&wheel);
        Show(snapped);
        isDone = true;
        axle->isActive = false;
        wheelSFX.Play();
        // If the block was thrown before the wheels were on, it is the last wheel that sets the
        // machine free.
        secondPageCatapultDragger->isActive = IsFree();
    }

    void Park(TriggerEmitter* place, CatapultPlacement where) {
        // Each place takes the machine once, and the middle and the right may come in either
        // order.
        place->isActive = false;
        catapultPlace = where;
        secondPageCatapultDragger->CancelDrag();
        secondPageCatapultDragger->isActive = false;
        secondPageCatapultDragger->object->SetWorldAt(place->object->WorldAt());
        secondPageCatapultDragger->object->scale.x = where == CatapultPlacement::Right ? -1 : 1;
        secondPageCatapultDragger->UpdateAutoResetPosition();
        rollSFX.Play();
    }

    Task<> Load(Collider& block) {
        bool& isDone = _isDone[int(catapultPlace)];
        if (isDone && !catapultAnimating) Answer(secondPageCatapultDragger, "block");
        if (catapultAnimating || placedPyramitAmount > 2 || isDone) co_return;
        // Both are set before the wait below, so another block brought meanwhile is refused and
        // stays visible.
        isDone = catapultAnimating = true;
        secondPageCatapultDragger->isActive = false;
        Hide(&block);
        co_await Until([this] { return !throwingBlock->IsShownItself(); });  // the one before still flies
        // Counted only after the earlier block has landed, because its landing picks the pyramid
        // by this number. Counted sooner, the first block would show the stage for two.
        ++placedPyramitAmount;
        AnimateArm();
    }

    Task<> AnimateArm() {
        // Fetched now, since the machine is freed before the block lands and may have been parked
        // elsewhere by then.
        SceneObject* flag = flags[size_t(catapultPlace) - 1];
        // Hung on the arm, the block swings along with it. It is taken off again after the throw,
        // or the arm turning back would drag it out of its flight.
        throwingBlock->SetParent(secondPageCatapultArmPivot, false);
        throwingBlock->SetWorldAt(throwingBlockStartPoint->WorldAt());
        throwingBlock->turn = 0;
        Show(throwingBlock);
        throwSFX.Play();
        co_await TurnTo(secondPageCatapultArmPivot, -50, 0.5f).SetEase(Ease::InBack);
        TurnTo(secondPageCatapultArmPivot, 0, 1);
        throwingBlock->SetParent(placingPyramits[0]->Parent());
        catapultAnimating = false;
        secondPageCatapultDragger->isActive = IsFree();  // it needn't watch
        co_await JumpTo(throwingBlock, throwingBlockFinalPoint->WorldAt(), 1, 1, 1);
        landSFX.Play();
        Hide(throwingBlock);
        Hide(flag);
        // Each stage is a whole picture, so just one is shown: after the second block, index 1.
        for (int i = 0; i < int(placingPyramits.size()); ++i) placingPyramits[size_t(i)]->SetShown(i == placedPyramitAmount - 1);
        watcher->PlayAnim(placedPyramitAmount == 3 ? "cheering" : "happy_idle");
        if (placedPyramitAmount == 3) {              // and up he goes
            Win(3.6f);
            ScaleTo(watcher, 0.7f, 0.9f);
            JumpTo(watcher, placingPyramits[0]->WorldAt() + Vec2{0, 0.97f}, 0.8f, 1, 0.9f);
            WaitAndDo(1.3f, [this] {
                Show(royalCat);
                Say(royalCat, "And where's MINE?");
            });
        }
        // Without both wheels the machine cannot leave this place, though its block is thrown, so
        // a hint follows.
        if (!leftWhellDone || !rightWhellDone) Answer(secondPageCatapultDragger, "flag");
    }
};
