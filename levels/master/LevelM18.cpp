// A man freezes in front of a bear's cave. Honey for the bear, flowers for the bees who guard it; he carries it all from
// page to page.
#include "game/play/Level.h"

// Lets the player lead one man over three pages, with a separate pose for him on each, and keeps
// what he carries in flags that the poses merely mirror. Both flowers make the bag ready, the bag
// goes to the bees, the rope then gets him the honey, and the honey feeds the bear, after which he
// can enter the cave and win. Drags, taps and pulls on the man end in the same few methods, which
// test and change the shared flags. Code that changes a held flag must call ShowPoses afterwards,
// or the pages go on showing the old load.
class LevelM18 : public MainLevelBase {
    struct ManPose {
        FIELD(SceneObject*, manHoldingRope, manHoldingHoney, manHoldingBag, manTransform) = nullptr;
        FIELD(TriggerEmitter*, manhandTE) = nullptr;
        Vec2 home;
    };
    FIELD(PageChanger*, _pageChanger);
    FIELD(ManPose, page1ManPose, page2ManPose, page3ManPose);
    FIELD(TriggerEmitter*, emptyBagTE, honeyTE, bearTE, caveTE);
    FIELD(SceneObject*, emptyBagHoldingFlowerWhite, emptyBagHoldingFlowerBlue, emptyBagHoldingFlowerInsideBag, idleBees, animatingBeesToMan,
          animatingBeesToBag, idleHoney, droppingHoney, animatingHoney, snappedBag, idleBear, attackingBear, eatingBear, shakingMan, manMouthCold,
          manMouthHappy);
    FIELD(Snapper*, bagSnapper);
    FIELD(Toucher*, caveToucher);
    FIELD(SoundGroup, flowerSFX, takeSFX, beesSFX, ropeSFX, eatSFX, bearSFX, walkSFX);

    bool bagGivenToBees = false, blueFlowerPlaced = false, caveIsSafe = false, manCanHoldBag = false, manHoldingBag = false, manHoldingHoney = false,
         manHoldingRope = false, whiteFlowerPlaced = false, _isWarned = false, _isGoingIn = false;
    // Counts from 1 in spite of its name, as page does in WalkTo, so page 2 is _poses[1]. It
    // starts at 2, and a first call with page 2 therefore moves nobody.
    int lastPageIndex = 2;
    ManPose* _poses[3] = {&page1ManPose, &page2ManPose, &page3ManPose};

    void OnStart() override {
        // Read before any walk, since WalkTo puts the pose elsewhere and needs this place to bring
        // it back to.
        for (auto* pose : _poses) pose->home = pose->manTransform->at;
        _pageChanger->onPageChanged += [this](int page) { WalkTo(page); };
        WaitAndDo(0.3f, [this] {
            if (_pageChanger->CurrentPageNo == 2) ReplaceWith(shakingMan, page2ManPose.manTransform);
            else Hide(shakingMan);
        });
        ShowPoses();
        emptyBagTE->OnEnter("CustomTag1", [this](Collider& flower) { Pack(flower, whiteFlowerPlaced, emptyBagHoldingFlowerWhite); });
        emptyBagTE->OnEnter("CustomTag2", [this](Collider& flower) { Pack(flower, blueFlowerPlaced, emptyBagHoldingFlowerBlue); });
        honeyTE->OnEnter("CustomTag4", [this] { PullHoney(); });
        honeyTE->object->GetOrAdd<Toucher>()->onClick += [this] {          // he has the rope in his hand
            if (!manHoldingRope) Answer(honeyTE, "poke");
            else if (bagGivenToBees || manHoldingBag) PullHoney();
            else Answer(page3ManPose.manTransform, "poke");
        };
        // Tapped, they get what he has for them.
        idleBees->GetOrAdd<Toucher>()->onClick += [this] { if (manHoldingBag) GiveBag(); };
        bearTE->object->Get<Toucher>()->onClick += [this] { if (manHoldingHoney) Feed(); };
        bagSnapper->onSnapped += [this](TriggerEmitter*) { GiveBag(); };
        page2ManPose.manhandTE->OnEnter("CustomTag3", [this](Collider& bag) {
            // Until both flowers are in, the bag touches his hand without effect; Pack opens this
            // way.
            if (manCanHoldBag) Take(bag, manHoldingBag);
        });
        for (auto* pose : {&page1ManPose, &page2ManPose})
            pose->manhandTE->OnEnter("CustomTag5", [this](Collider& rope) { Take(rope, manHoldingRope); });
        for (TriggerEmitter* home : {bearTE, caveTE}) home->OnEnter("CustomTag7", [this] { Feed(); });
        caveToucher->onClick += [this] { EnterCave(); };
        for (auto* pose : _poses) pose->manTransform->Get<Toucher>()->onRelease += [this, pose] { Pull(*pose); };
    }

    // He goes where he is pulled, also to the next page, and uses what he has there.
    void Pull(ManPose& pose) {
        Vec2 to = Input::At();
        // Positive is to the right. On page 1 a release at 0.3 still counts as a tap or a pull to
        // the cave, while 0.8 falls through to the page turn.
        float way = to.x - pose.manTransform->WorldAt().x;
        if (&pose == &page1ManPose && way < 0.5f) {
            if (caveIsSafe || manHoldingHoney) EnterCave();      // tapped, too
        } else if (&pose != &page3ManPose || way < -0.5f) {
            bool isOnFloor = &pose == &page2ManPose && to.y < -2.2f;     // there lie the things for him
            if (std::abs(way) > 0.5f && !isOnFloor) _pageChanger->MovePage(way > 0);
        } else if (manHoldingRope && Distance(to, honeyTE->object->WorldAt()) < 0.8f) PullHoney();
        else if (manHoldingBag && way > 1.5f) GiveBag();
    }

    void ShowPoses() {
        // Hidden poses are updated too, so that he already carries the right things when WalkTo
        // shows him on another page.
        for (auto* pose : _poses) {
            pose->manHoldingBag->SetShown(manHoldingBag);
            pose->manHoldingHoney->SetShown(manHoldingHoney);
            pose->manHoldingRope->SetShown(manHoldingRope);
        }
    }

    void Take(Collider& thing, bool& isHeld) {
        Hide(&thing);
        // This is one of the level's own flags, passed by reference, so it must be set before
        // ShowPoses reads it.
        isHeld = true;
        ShowPoses();
        takeSFX.Play();
    }

    void GiveBag() {
        bagGivenToBees = true;
        bagSnapper->isActive = false;
        ReplaceWith(bagSnapper, snappedBag);
        ReplaceWith(idleBees, animatingBeesToBag);
        manHoldingBag = false;
        ShowPoses();
        beesSFX.Play();
    }

    void Feed() {
        // Honey can come by a tap, by touching the bear or the cave, or through EnterCave; the
        // first to arrive feeds him and the rest end here. EnterCave relies on caveIsSafe being
        // true afterwards.
        if (std::exchange(caveIsSafe, true)) return;
        ReplaceWith(idleBear, eatingBear);
        manHoldingHoney = false;
        ShowPoses();
        eatSFX.Play();
    }

    // He comes in from the side that the player came from. Meanwhile no page is turned.
    Task<> WalkTo(int page) {
        Vec2 from = _poses[lastPageIndex - 1]->manTransform->WorldAt();
        ManPose& pose = *_poses[page - 1];
        for (auto* other : _poses) other->manTransform->SetShown(other == &pose);
        Hide(shakingMan);
        if (lastPageIndex != page) {
            // Pages and hand stay off until he has arrived. lastPageIndex changes only after the
            // walk, so a page turned in between would start him from the wrong pose, and the hand
            // could pick up things it merely passes.
            _pageChanger->isActive = false;
            pose.manhandTE->isActive = false;
            pose.manTransform->SetWorldAt(from);
            walkSFX.Play();
            co_await MoveLocalTo(pose.manTransform, pose.home, 0.2f).SetEase(Ease::Linear);
            pose.manhandTE->isActive = true;
            _pageChanger->isActive = true;
        }
        lastPageIndex = page;
    }

    void Pack(Collider& flower, bool& isIn, SceneObject* view) {
        if (isIn) return;
        isIn = true;
        Hide(&flower);
        Show(view);
        flowerSFX.Play();
        AnswerLater(page2ManPose.manTransform);
        AnswerLater(emptyBagTE);
        // With white in and blue still missing it stops here. The second flower, whichever it is,
        // swaps the two single pictures for the full bag and lets the hand take it.
        if (!whiteFlowerPlaced || !blueFlowerPlaced) return;
        Hide(emptyBagHoldingFlowerWhite);
        Hide(emptyBagHoldingFlowerBlue);
        Show(emptyBagHoldingFlowerInsideBag);
        manCanHoldBag = true;
    }

    Task<> PullHoney() {
        if (IsOver || !manHoldingRope) co_return;
        // The rope is used up before the first wait, so a second pull during the pauses ends at
        // the test above.
        manHoldingRope = false;
        ShowPoses();
        if (manHoldingBag) {                     // he did bring them something
            GiveBag();
            co_await Seconds(0.8f);
        }
        ropeSFX.Play();
        // GiveBag has just set this if he had the bag with him. Rope and bag together thus wait
        // 0.8 s and then bring honey, a bag given earlier brings it without that wait, and the
        // rope alone goes on to the fail.
        if (bagGivenToBees) {
            ReplaceWith(idleHoney, animatingHoney);
            co_await Seconds(0.5f);
            Hide(animatingHoney);
            manHoldingHoney = true;
            ShowPoses();
            co_return;
        }
        ReplaceWith(idleBees, animatingBeesToMan);
        ReplaceWith(idleHoney, droppingHoney);
        beesSFX.Play();
        MoveBy(droppingHoney, {0, -2}, 1);
        page3ManPose.manTransform->GetInParts<CharacterAnimController>()[0]->PlayAnim("panicking");
        Say(page3ManPose.manTransform, "I should have brought them something!");
        Fail(2);
    }

    Task<> EnterCave() {
        if (IsOver || _isGoingIn || !page1ManPose.manTransform->IsShown()) co_return;
        // _isWarned is used up only if the cave is not safe and he has no honey, because the tests
        // stop at the first that is false. The first such try gets a hint, the second leads to the
        // attack.
        if (!caveIsSafe && !manHoldingHoney && !std::exchange(_isWarned, true)) {
            Answer(bearTE, "cave");
            co_return;
        }
        // Stays set for good: one entry runs on to its win or fail, and further taps during the
        // waits are dropped above.
        _isGoingIn = true;
        if (manHoldingHoney) {                   // nobody goes past the bear with a snack in his hand
            Feed();
            co_await Seconds(0.8f);
        }
        caveToucher->isActive = false;
        SceneObject* man = page1ManPose.manTransform;
        if (!caveIsSafe) {
            ReplaceWith(idleBear, attackingBear);
            bearSFX.Play();
            co_await Seconds(1);
            TurnTo(man, -40, 0.5f);
            Fail(0.5f);
            co_return;
        }
        walkSFX.Play();
        co_await MoveBy(man, {-3, 0}, 1);
        ReplaceWith(manMouthCold, manMouthHappy);
        Win(2.4f);
        co_await Sequence().Append(MoveBy(man, {0.2f, 0.5f}, 0.5f).SetEase(Ease::Linear)).Join(ScaleTo(man, 0.4f, 0.5f).SetEase(Ease::Linear));
        MoveLocalToX(eatingBear, -0.35f, 0.5f);
        Say(eatingBear, "Grr. Good night, teddy.");
    }
};
