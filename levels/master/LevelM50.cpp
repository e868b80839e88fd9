// Five little jobs side by side, and one clock for all of them.
#include "game/play/Level.h"

class LevelM50 : public MainLevelBase {
    FIELD(std::vector<float>, levelXPositions);
    FIELD(SceneObject*, flowerBody, flowerBodyRef, fridgeClosed, fridgeOpened, elephant, elephantRef, electricContainer, buttonContainer);
    FIELD(SceneObject*, correctJumpPoint, wrongJumpPoint, catPivot, map, party, tin);
    FIELD(TriggerEmitter*, sunTE, fridgeTE, busTE, catTE);
    FIELD(Toucher*, fridgeDoorToucher, buttonToucher, jumpButton);
    FIELD(Dragger*, mushroomDragger, plank);
    FIELD(std::vector<Dragger*>, clouds);
    FIELD(Text*, countDownText);
    FIELD(std::string, timeUpLocalizedString);
    FIELD(float, catScaleMultiplier) = 1.5f;
    FIELD(SoundGroup, _meowSFX, _powerSFX, _sadcatSFX, openSFX, tickSFX, doneSFX, fanfareSFX);

    int cloudCounter = 0, levelCounter = 0;
    bool isCatBig = false, gameCompleted = false;
    bool _hasTried = false;
    bool _isBetween = false;                     // the next job is on its way, and the clock waits for it
    size_t _stage = 0;                           // the one that can be solved; the map comes after it

    void OnCreate() override {
        sunTE->OnExit("CustomTag1", [this](Collider& cloud) {
            cloud.object->tag.clear();           // it counts once, and goes on with the finger
            if (++cloudCounter == 4) Bloom();
        });
        fridgeDoorToucher->onPress += [this] {
            ReplaceWith(fridgeClosed, fridgeOpened, false);
            openSFX.Play();
        };
        fridgeTE->OnEnter("CustomTag2", [this](Collider& guest) { ShutIn(guest.object); });
        buttonToucher->onClick += [this] {
            if (!Solve(2)) return;
            ReplaceWith(buttonContainer->Parts()[1], buttonContainer->Parts()[0], false);
            for (SceneObject* spark : electricContainer->Parts()) Hide(spark);
            NextLevel();
        };
        busTE->OnEnter("CustomTag3", [this](Collider& stop) {
            if (!Solve(3)) return;
            stop.object->Get<Dragger>()->CancelDrag(false);
            stop.object->Get<Dragger>()->isActive = false;
            Say(busTE, "Toot! All aboard!");
            NextLevel();
        });
        catTE->OnEnter("CustomTag4", [this] {
            if (IsOver) return;                  // it may fly past the mushroom
            _powerSFX.Play();
            mushroomDragger->isActive = false;
            Hide(mushroomDragger);
            isCatBig = true;
            ScaleTo(catPivot, catScaleMultiplier, 0.5f).SetEase(Ease::OutBack);
            catTE->GetOrAdd<Toucher>()->onRelease += [this] { JumpOver(); }; // tapped or pulled, she does it without the button
        });
        jumpButton->onClick += [this] { JumpOver(); };
        plank->onDragEnded += [this] { Say(catTE, "Meow! It's so wide!"); };  // no bridge
    }

    void OnStart() override { CountDown(); }

    bool Solve(size_t stage) {
        if (IsOver || _stage != stage) return false;
        ++_stage;
        if (stage == 4) gameCompleted = true;    // the clock stops at the right jump
        return true;
    }

    Task<> CountDown() {
        for (int i = 25; i >= 0; --i) {
            if (gameCompleted || IsOver) co_return;
            char text[16];
            std::snprintf(text, sizeof text, "%02d:%02d", i / 60, i % 60);
            countDownText->Set(text);
            if (i == 0) break;
            if (i < 6) tickSFX.Play();
            co_await Seconds(1);
            while (_isBetween) co_await NextFrame{};
        }
        if (gameCompleted || IsOver) co_return;
        Fail(0.5f);
        countDownText->Set(timeUpLocalizedString);
    }

    Task<> NextLevel() {
        _isBetween = true;
        doneSFX.Play();
        co_await Seconds(1.5f);
        if (levelCounter == 4) {
            Win(2.4f);
            ScaleTo(tin, 2.2f, 0.6f).SetEase(Ease::OutBack);
            JumpLocalTo(tin, {1.75f, 0.2f}, 0.3f, 1, 0.6f);
            Say(tin, "I've had a mushroom, too.");
            co_return;
        }
        co_await MoveLocalToX(map, levelXPositions[size_t(levelCounter++)], 0.3f);
        _isBetween = false;
    }

    Task<> Bloom() {
        if (!Solve(0)) co_return;
        co_await MoveTo(flowerBody, flowerBodyRef->WorldAt(), 1);
        for (Dragger* cloud : clouds) {          // none comes along into the kitchen
            cloud->CancelDrag(false);
            cloud->isActive = false;
        }
        SceneObject *drooping = flowerBody->Parts()[0], *blooming = flowerBody->Parts()[1], *glow = blooming->Parts()[0];
        ReplaceWith(drooping, blooming, false);
        glow->scale = {1.1f, 1.1f};
        ScaleTo(glow, 0.8f, 1).SetLoops(FOREVER, Loop::Yoyo);
        NextLevel();
    }

    Task<> ShutIn(SceneObject* guest) {
        if (!Solve(1)) co_return;
        guest->Get<Dragger>()->CancelDrag(false);
        guest->Get<Dragger>()->isActive = false;
        co_await MoveTo(elephant, elephantRef->WorldAt(), 0.3f);
        Hide(elephant);
        ReplaceWith(fridgeOpened, fridgeClosed, false);
        NextLevel();
    }

    void JumpOver() {
        if (!isCatBig && _stage == 4 && !std::exchange(_hasTried, true)) {   // the first time it only tries
            JumpBy(catPivot, {}, 0.7f, 1, 0.5f);
            _sadcatSFX.Play();
            Say(catTE, "Meow! I'm too small!");
            jumpButton->isActive = false;        // a thumb in a hurry taps twice
            WaitAndDo(0.8f, [this] { jumpButton->isActive = true; });
            return;
        }
        if (!Solve(4)) return;
        jumpButton->isActive = mushroomDragger->isActive = false;
        if (isCatBig) {
            JumpTo(catPivot, correctJumpPoint->WorldAt(), 0.5f, 1, 1);
            _meowSFX.Play();
            WaitAndDo(1, [this] {
                Show(party);
                fanfareSFX.Play();
                Say(catTE, "ROAR!");
            });
            NextLevel();
        } else {
            JumpTo(catPivot, wrongJumpPoint->WorldAt(), 3.5f, 1, 2);
            _sadcatSFX.Play();
            Say(catTE, "Meow! I'm too small!");
            Fail(2);
        }
    }
};
