// An angler without luck. The fish sits in a pelican's beak, and comes by way of a bird and a worm.
#include "game/play/Level.h"

class LevelM38 : public MainLevelBase {
    struct Worm {
        FIELD(Dragger*, wormDragger) = nullptr;
        FIELD(SceneObject*, wormTransform) = nullptr;
        bool WormOnWater = false;
    };
    FIELD(SceneObject*, birdLeftPoint, birdRightPoint, birdTransform, birdPoop, pelicanHeadPoopPoint, pelicanStaticBeak, pelicanBeakWithFish,
          jumpingfishTransform, page1FishOnWater, fishJumpingWaterPoint, poopOnHead, secondPageFish, HookedFish, manSadFace, manHappyFace,
          angryPelicanFace, rodTip, doveAgain,
          wetCap);
    FIELD(Line*, cord);
    FIELD(Dragger*, line, caught);
    FIELD(PageChanger*, pageChanger);
    FIELD(Toucher*, birdToucher);
    FIELD(TriggerEmitter*, pelicanHeadTE, page1WaterTE, page1FishPassingToSecondPageTE, HookFishIndicatorTE);
    FIELD(std::vector<Worm>, worms);
    FIELD(SoundGroup, birdSFX, splatSFX, splashSFX, eatSFX, reelSFX);

    bool fishOnWater = false, fishCanPassPage = false;
    size_t eatenWormAmount = 0;
    Vec2 _hookHome;

    void OnStart() override {
        for (auto& worm : worms) {
            worm.wormDragger->onDragEnded += [this, &worm] {
                bool isAway = worm.wormTransform->WorldAt().x > 1.6f;
                if (!fishOnWater && (worm.WormOnWater || isAway)) Answer(worm.wormTransform, "poke");
                else if (worm.WormOnWater) Feed(worm);
                else if (isAway && page1WaterTE->isActive) Bait(worm);
            };
        }
        pageChanger->onPageChanged += [this](int page) {
            if (page == 1 && !poopOnHead->IsShownItself()) Answer(birdTransform, "poke");
        };
        page1FishOnWater->Get<Swiper>()->onSwiped += [this] { Answer(page1FishOnWater, "poke"); };   // it follows food, no finger
        Fly();
        birdToucher->onPress += [this] {         // over the pelican there's no time to lose
            if (birdToucher->isActive && std::abs(pelicanHeadTE->object->WorldAt().x - birdTransform->WorldAt().x) < 0.8f) Drop();
        };
        birdToucher->onRelease += [this] {       // tapped elsewhere, or pulled to the pelican
            if (birdToucher->isActive) Drop();
        };
        pelicanHeadTE->OnEnter("CustomTag1", [this] { Hit(); });
        for (size_t i = 0; i < worms.size(); ++i) {
            const char* tag = i == 0 ? "CustomTag2" : "CustomTag4";
            page1WaterTE->OnEnter(tag, [this, i] { worms[i].WormOnWater = true; });
            page1WaterTE->OnExit(tag, [this, i] { worms[i].WormOnWater = false; });
            page1FishPassingToSecondPageTE->OnEnter(tag, [this] { fishCanPassPage = true; });
            page1FishPassingToSecondPageTE->OnExit(tag, [this] { fishCanPassPage = false; });
        }
        _hookHome = line->object->at;
        line->onDragEnded += [this] {
            if (IsOver) return;
            if (!secondPageFish->IsShownItself()) Answer(manSadFace, "barb");
            else if (Distance(line->object->at, _hookHome) < 0.3f) return;  // only tapped
            else if (Distance(line->object->WorldAt(), caught->object->WorldAt()) < 1.5f) PullOut(caught->object);  // it can smell worm
            else Answer(caught->object, "poke");
        };
        HookFishIndicatorTE->OnEnter("CustomTag3", [this](Collider& fish) { PullOut(fish.object); });
        caught->onDragEnded += [this] {          // handed to him
            if (!IsOver && Distance(caught->object->WorldAt(), manSadFace->WorldAt() + Vec2{0, 0.7f}) < 1.4f) PullOut(caught->object);
        };
    }

    Task<> Bite() {
        line->isActive = caught->isActive = false;
        pageChanger->SetButtonsActive(false);
        Vec2 hook = line->object->WorldAt();
        caught->object->scale.x = hook.x > caught->object->WorldAt().x ? -1 : 1;
        co_await MoveTo(caught, hook, 1.5f).SetEase(Ease::InOutSine);
        PullOut(caught->object);
    }

    void PullOut(SceneObject* fish) {
        if (HookedFish->IsShownItself()) return;
        Hide(fish);
        Show(HookedFish);
        ReplaceWith(manSadFace, manHappyFace);
        reelSFX.Play();
        line->isActive = false;
        MoveLocalTo(line, rodTip->Parent()->at + Vec2{0, -0.6f}, 0.8f).SetEase(Ease::OutBack);
        Say(manHappyFace, "A fish! A real fish!");
        FlyOverHim();
        Win(2.6f);
    }

    Task<> FlyOverHim() {
        Show(doveAgain);
        MoveLocalToX(doveAgain, 10, 2.4f).SetEase(Ease::Linear);
        co_await Seconds(1.1f);
        birdPoop->at = {wetCap->at.x, doveAgain->at.y};
        Show(birdPoop);
        birdSFX.Play();
        co_await MoveLocalToY(birdPoop, wetCap->at.y, 0.35f).SetEase(Ease::InQuad);
        ReplaceWith(birdPoop, wetCap);
        splatSFX.Play();
        Say(manHappyFace, "Is it raining?");
    }

    void OnFrame() override {
        if (pageChanger->IsPageMoving && line->IsDragging) {  // a second finger can't carry it along
            line->CancelDrag();
            line->ResetPosition();
        }
        // A hook in the water needs only a little patience, even when it was there before the fish.
        bool isCast = line->isActive && !line->IsDragging && line->object->at.y < -1.2f && Distance(line->object->at, _hookHome) > 0.3f;
        bool isSeen = !pageChanger->IsPageMoving && std::abs(line->object->WorldAt().x) < 2.8f;
        if (isCast && isSeen && secondPageFish->IsShownItself() && !IsOver) Bite();
    }

    void OnAfterFrame() override {
        cord->line.back() = rodTip->WorldAt() - cord->object->WorldAt();
    }

    Task<> Fly() {
        birdTransform->SetWorldAt(birdLeftPoint->WorldAt());
        while (true) {
            co_await MoveLocalTo(birdTransform, birdRightPoint->at, 4).SetEase(Ease::InOutQuad);
            birdTransform->scale.x = -1;
            co_await MoveLocalTo(birdTransform, birdLeftPoint->at, 4).SetEase(Ease::InOutQuad);
            birdTransform->scale.x = 1;
        }
    }

    Task<> Drop() {
        birdToucher->isActive = false;
        bool isEarly = (pelicanHeadTE->object->WorldAt().x - birdTransform->WorldAt().x) * birdTransform->scale.x > 0;
        birdPoop->SetWorldAt(birdTransform->WorldAt());
        Show(birdPoop);
        birdSFX.Play();
        MoveLocalBy(birdPoop, {0, -4}, 0.6f).SetEase(Ease::Linear);
        co_await Seconds(1);
        birdToucher->isActive = !poopOnHead->IsShownItself();
        if (birdToucher->isActive) Say(birdTransform, isEarly ? "Missed! Too early!" : "Missed! Too late!");
        Hide(birdPoop);
    }

    Task<> Hit() {
        if (poopOnHead->IsShownItself()) co_return;
        Tweens::Kill(birdPoop);
        splatSFX.Play();
        Show(poopOnHead);
        Show(angryPelicanFace);
        co_await MoveTo(birdPoop, pelicanHeadPoopPoint->WorldAt(), 0.2f);
        ReplaceWith(pelicanStaticBeak, pelicanBeakWithFish);
        co_await Seconds(0.5f);
        co_await JumpTo(jumpingfishTransform, fishJumpingWaterPoint->WorldAt(), 1, 1, 1);
        splashSFX.Play();
        ReplaceWith(jumpingfishTransform, page1FishOnWater);
        fishOnWater = true;
        for (auto& worm : worms) AnswerLater(worm.wormDragger);
    }

    // Carried on to the next picture, the worm sits on the hook, and the fish comes after it.
    Task<> Bait(Worm& worm) {
        for (auto& each : worms) each.wormDragger->isActive = false;
        line->isActive = false;
        pageChanger->MovePage(true);
        pageChanger->SetButtonsActive(false);
        co_await MoveLocalTo(worm.wormTransform, line->object->at, 0.8f);
        Say(worm.wormTransform, "Nice view. Why the hook?");
        page1FishOnWater->scale.x = -1;
        co_await MoveLocalTo(page1FishOnWater, line->object->at + Vec2{-0.3f, -0.15f}, 2.4f).SetEase(Ease::InOutSine);
        Hide(worm.wormTransform);
        eatSFX.Play();
        PullOut(page1FishOnWater);
    }

    Task<> Feed(Worm& worm) {
        worm.wormDragger->CancelDrag();          // it stays where it was let go
        worm.wormDragger->isActive = false;
        page1FishPassingToSecondPageTE->isActive = page1WaterTE->isActive = false;
        page1FishOnWater->scale.x = worm.wormTransform->at.x > page1FishOnWater->at.x ? -1 : 1;
        co_await MoveLocalTo(page1FishOnWater, worm.wormTransform->at, 1);
        Hide(worm.wormTransform);
        eatSFX.Play();
        ++eatenWormAmount;
        if (fishCanPassPage) {
            page1FishOnWater->scale.x = -1;
            co_await MoveLocalBy(page1FishOnWater, {1, 0}, 1).SetEase(Ease::Linear);
            secondPageFish->at = page1FishOnWater->at;
            ReplaceWith(page1FishOnWater, secondPageFish);
            for (auto& other : worms) other.wormDragger->isActive = false;
            co_return;
        }
        page1FishPassingToSecondPageTE->isActive = page1WaterTE->isActive = true;
        if (eatenWormAmount != worms.size()) {
            Answer(page1FishOnWater, "poke");
            co_return;
        }
        Say(page1FishOnWater, "Burp! I'm staying here.");
        Fail(1);
    }
};
