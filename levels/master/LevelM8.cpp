// A sleeper leaves the monsters' cave upwards, floor by floor: poked through the first ceiling, carried by a bat, and on steps
// of stone.
#include "game/play/Level.h"

class LevelM8 : public MainLevelBase {
    struct RockSlot {
        FIELD(TriggerEmitter*, slotTE);
        FIELD(SceneObject*, slotStepObject, slotRockView, slotRockFirstView, slotRockAnimation);
    };
    FIELD(Swiper*, lampSwiper);
    FIELD(Toucher*, lampToucher);
    FIELD(SceneObject*, host, lampPivot, chain, page1NormalEvil, page1StunnedEvil, droppingFork, draggingFork, forkAnimation, manJumpPoint, manTransform,
          page2ManTransform, page3ManTransform, secondPageFlyingEvilDownPoint, secondPageFlyingEvilUpPoint, secondPageFlyingEvil, flyingEvil,
          flyingEvilwithHoldingMan, flyingEvilControl, hammerAnimTransform, page3Evil);
    FIELD(TriggerEmitter*, manForIndicatorTE, flyingEvilTE);
    FIELD(Dragger*, flyingEvilControlDragger, hammerDragger);
    FIELD(std::vector<RockSlot>, rockSlots);
    FIELD(PageChanger*, pageChanger);
    FIELD(Picture*, draggingHammerSpriteRenderer);
    FIELD(SoundGroup, creakSFX, crashSFX, pokeSFX, flapSFX, hammerSFX, jumpSFX);

    int lampSwipedAmount = 0, _lampTaps = 0, currentPageNo = 1, diggedRockSlotAmount = 0;
    bool shouldEvilHoldMan = false, _isSwinging = false, _isBuilding = false;
    Sequence _patrol;

    void OnStart() override {
        for (auto* end : {secondPageFlyingEvilDownPoint, secondPageFlyingEvilUpPoint})
            _patrol.Append(MoveLocalTo(secondPageFlyingEvil, end->at, 4).SetEase(Ease::Linear));
        _patrol.SetLoops(FOREVER).Pause();
        flyingEvilControlDragger->isActive = hammerDragger->isActive = false;

        pageChanger->onPageChanged += [this](int page) { ShowPage(page); };
        for (auto& side : lampSwiper->swipeOptions) side.onSwiped += [this] { SwingLamp(); };  // to and fro in one go are two
        lampSwiper->Get<ShakeDetector>()->onShake += [this] { if (lampSwiper->isActive && !_isSwinging && currentPageNo == 1) SwingLamp(); };
        lampToucher->onClick += [this] {         // three taps are as good as two pushes
            if (++_lampTaps != 3 || !lampSwiper->isActive) return;
            lampSwipedAmount = 2;
            SwingLamp();
        };
        manForIndicatorTE->OnEnter("CustomTag1", [this] { Poke(); });
        flyingEvilTE->OnEnter("CustomTag2", [this] {
            if (currentPageNo == 2) CarryMan();
            else shouldEvilHoldMan = true;
        });
        flyingEvilTE->OnExit("CustomTag2", [this] {
            if (currentPageNo != 2) shouldEvilHoldMan = false;
        });
        flyingEvilControlDragger->onDragEnded += [this] {  // the bat sees him from wherever it is, and on its way past him
            if (flyingEvil->WorldAt().x > page2ManTransform->WorldAt().x - 0.7f) CarryMan();
        };
        page2ManTransform->Get<Toucher>()->onRelease += [this] {  // he to the bat is as good
            if (std::abs(flyingEvil->WorldAt().x - Input::At().x) < 0.7f) CarryMan();
        };
        manTransform->Get<Toucher>()->onRelease += [this] {  // or to the fork, or to the hammer
            if (draggingFork->IsShown() && IsLetGoAt(draggingFork)) Poke();
        };
        page3ManTransform->Get<Toucher>()->onRelease += [this] {
            if (hammerDragger->isActive && IsLetGoAt(hammerDragger->object)) BuildIt();
        };
        for (auto& slot : rockSlots) slot.slotTE->OnEnter("CustomTag3", [this, &slot] {
            bool isForHim = Distance(hammerDragger->object->WorldAt(), page3ManTransform->ToWorld({0, 0.6f})) < 0.7f;
            isForHim ? BuildIt() : Hammer(slot);
        });
        page3ManTransform->Get<TriggerEmitter>()->OnEnter("CustomTag3", [this] { BuildIt(); });
    }

    static bool IsLetGoAt(SceneObject* thing) { return Input::IsAt(thing, 0.95f); }

    void ShowPage(int page) {
        currentPageNo = page;
        flyingEvilControlDragger->isActive = page > 1;
        if (page != 2) _patrol.Pause();
        else if (shouldEvilHoldMan) CarryMan();
        else _patrol.Play();
    }

    Task<> SwingLamp() {
        ++lampSwipedAmount;
        if (std::exchange(_isSwinging, true)) co_return;  // it falls after this swing
        creakSFX.Play();
        co_await TurnTo(lampPivot, 30, 0.3f);
        co_await TurnTo(lampPivot, -30, 0.6f);
        co_await TurnTo(lampPivot, 0, 0.3f);
        _isSwinging = false;
        if (lampSwipedAmount < 2) co_return Answer(lampSwiper, "poke");
        lampSwiper->isActive = false;
        AnswerLater(lampSwiper);
        Hide(chain);
        co_await MoveBy(lampPivot, {0, -2}, 0.5f).SetEase(Ease::Linear);
        crashSFX.Play();
        ReplaceWith(page1NormalEvil, page1StunnedEvil);
        ReplaceWith(draggingFork, droppingFork);
        JumpBy(lampPivot, {1.5f, -1.5f}, 1, 1, 0.4f).SetEase(Ease::Linear);
        co_await Seconds(0.5f);
        ReplaceWith(droppingFork, draggingFork);
    }

    Task<> Poke() {
        if (!std::exchange(manForIndicatorTE->isActive, false)) co_return;
        ReplaceWith(draggingFork, forkAnimation);
        pokeSFX.Play();
        co_await Seconds(0.7f);
        Hide(forkAnimation);
        jumpSFX.Play();
        co_await JumpTo(manTransform, manJumpPoint->WorldAt(), 1, 1, 1);
        ReplaceWith(manTransform, page2ManTransform);
    }

    Task<> CarryMan() {
        if (!page2ManTransform->IsShownItself()) co_return;  // he is on his way already
        shouldEvilHoldMan = false;
        _patrol.Kill();
        Hide(flyingEvil);
        ReplaceWith(page2ManTransform, flyingEvilwithHoldingMan);
        flapSFX.Play();
        co_await MoveBy(flyingEvilwithHoldingMan, {0, 5}, 1).SetEase(Ease::Linear);
        Hide(flyingEvilwithHoldingMan);
        Hide(flyingEvilControl);
        Show(page3ManTransform);
        Show(page3Evil);
        if (currentPageNo == 3) Answer(page3Evil, "poke");
        hammerDragger->isActive = true;
        AnswerLater(hammerDragger);
        if (currentPageNo == 2 && !pageChanger->IsPageMoving) pageChanger->MovePage(true);  // after them!
    }

    Task<> Hammer(RockSlot& slot) {
        slot.slotTE->isActive = false;
        pageChanger->isActive = false;           // a finger that misses the hammer would wipe him out of sight
        Hide(pageChanger->BackwardButton());
        auto* area = hammerDragger->Get<Collider>();
        hammerAnimTransform->SetWorldAt(hammerDragger->object->WorldAt());
        hammerAnimTransform->turn = 0;
        Show(hammerAnimTransform);
        draggingHammerSpriteRenderer->SetEnabled(false);
        hammerDragger->CancelDrag();
        hammerDragger->isActive = false;
        area->SetEnabled(false);
        Break(slot);
        co_await TurnTo(hammerAnimTransform, -30, 0.2f);
        co_await TurnTo(hammerAnimTransform, 30, 0.1f);
        draggingHammerSpriteRenderer->SetEnabled(true);
        hammerDragger->isActive = true;
        area->SetEnabled(true);
        Hide(hammerAnimTransform);
        hammerDragger->ResetPosition();
    }

    // He's a builder, after all.
    Task<> BuildIt() {
        if (std::exchange(_isBuilding, true)) co_return;
        Answer(page3ManTransform, "hammer");
        for (auto& slot : rockSlots) {
            co_await Until([this] { return hammerDragger->isActive; });
            if (!slot.slotTE->isActive) continue;
            co_await Seconds(0.3f);
            hammerDragger->object->SetWorldAt(slot.slotTE->object->WorldAt() + Vec2{0.2f, 0.4f});
            Hammer(slot);
        }
    }

    Task<> Break(RockSlot& slot) {
        co_await Seconds(0.3f);
        hammerSFX.Play();
        ReplaceWith(slot.slotRockFirstView, slot.slotRockAnimation);
        AnswerLater(slot.slotTE);
        if (++diggedRockSlotAmount == int(rockSlots.size())) ClimbOut();
        else if (diggedRockSlotAmount + 1 == int(rockSlots.size())) GiveIn();
        co_await Seconds(0.6f);
        ReplaceWith(slot.slotRockAnimation, slot.slotRockView);
    }

    // The last one has seen enough.
    Task<> GiveIn() {
        co_await Seconds(0.5f);
        for (auto& slot : rockSlots) {
            if (!slot.slotTE->isActive) continue;
            slot.slotTE->isActive = false;
            Answer(slot.slotTE, "hammer");
            co_await Seconds(1);
            Break(slot);
        }
    }

    Task<> ClimbOut() {
        for (auto& slot : rockSlots) {
            jumpSFX.Play();
            co_await JumpTo(page3ManTransform, slot.slotStepObject->WorldAt(), 1, 1, 1);
        }
        co_await MoveBy(page3ManTransform, {0, 2}, 1).SetEase(Ease::Linear);
        co_await JumpBy(page3ManTransform, {-1.2f, 0.1f}, 0.5f, 1, 0.5f);
        page3ManTransform->Get<CharacterAnimController>()->PlayAnim("cheering");
        Win(2.8f);
        co_await Seconds(0.5f);
        Show(host);                              // nobody leaves without it
        jumpSFX.Play();
        co_await JumpLocalTo(host, {1.55f, 1.5f}, 0.4f, 1, 0.5f);
        Say(host, "Wait! Breakfast is included!");
    }
};
