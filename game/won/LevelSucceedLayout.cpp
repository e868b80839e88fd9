/*
 * Runs the party after a level and collects what the player does there. Init opens the layout,
 * sets texts and buttons for the kind of level, empties the stage, and then plays greeting,
 * sliders, applause and buttons in turn. The tweens it waits for go through Step, so that OnFrame
 * can finish the current one for a player in a hurry. Ratings are held until the player moves on,
 * and daily rewards go through Owed.
 */
#include "game/won/LevelSucceedLayout.h"

#include "game/ads/MyAdManager.h"
#include "game/challenge/LevelChallengeManager.h"
#include "game/home/HomeLayout.h"
#include "game/play/LevelManager.h"
#include "game/play/LevelTexts.h"
#include "game/settings/FRCController.h"
#include "game/settings/LocalizationHelper.h"
#include "game/shop/MyIAPManager.h"
#include "game/shop/Owed.h"
#include "game/stickers/CollectionDetailsPopup.h"
#include "game/won/DailyShareManager.h"
#include "services/FirebaseManager.h"

COMPONENT(LevelSucceedLayout)
COMPONENT(LikeDislikeButtonAnimations)
COMPONENT(DailyShareButton)

void LevelSucceedLayout::OnCreate() {
    LayoutBase::OnCreate();
    for (auto* home : {mainHomeButton, dailyHomeButton})
        home->onClick += [this] {
            StoreRating();                       // home is about other levels
            LevelManager::ReturnHomepage();
        };
    for (auto* like : {mainLikeButton, dailyLikeButton}) like->onClick += [this, like] { RateLevel(true, like); };
    for (auto* dislike : {mainDislikeButton, dailyDislikeButton}) dislike->onClick += [this, dislike] { RateLevel(false, dislike); };
    nextLevelButton->onClick += [this] {
        StoreRating();
        LevelManager::GoOn();
    };
    badgeUnlockedButton->onClick += [this] { OnBadgeUnlockedButtonClick(); };
    defaultClaimButton->onClick += [this] { Claim(false); };
    rewardedClaimButton->onClick += [this] {
        MyAdManager::ShowRewardedAd([this](AdManager::RewardedAdResult result) {
            // An ad that wasn't watched to its reward changes nothing, and the plain claim is
            // still there.
            if (result != AdManager::RewardedAdResult::Rewarded) return;
            FirebaseEventManager::SendEvent("c_ad_rewarded_daily_level_claim");
            Claim(true);
        }, _rewardedClaimAmount - _defaultClaimAmount);  // the rest waits for him anyway
    };
}

Task<> LevelSucceedLayout::Init(bool isLevelCompletedFirstTime) {
    co_await NavigateFromActiveLayoutAsync();
    _levelLikeStatus = LikeStatus::None;
    // The screen stays loaded between levels, so the button chosen last time must lose its colour.
    if (auto* button = std::exchange(_selectedRateButton, nullptr)) button->Get<Frame>()->color = WHITE;
    mainWatchRewardedAd->firebaseEvents = WatchRewardedAd::EventsOfLevel("levelend", LevelManager::CurrentLevelNo);
    SetTexts();
    SetCard();
    SetDailyButtons(isLevelCompletedFirstTime);
    // Starts with the usual buttons; MoveSliders turns to the badge button if the slider is full.
    SetMainButtons(false);
    ClearStage();
    co_await Greet();
    if (isLevelCompletedFirstTime) co_await MoveSliders();
    // Greet goes on while the hands still clap, so the rest of the clapping is awaited here before
    // they are hidden.
    co_await Step(_applause);
    clap->Hide();
    co_await BringButtons();
}

Task<> LevelSucceedLayout::ShowExampleAsync() {
    // Init reads the current level, so the example first puts a won level 1 in its place.
    LevelManager::CurrentLevelNo = 1;
    LevelManager::CurrentLevelID = "1";
    LevelManager::GetLevelSupplier().SucceedLevel(1);
    co_await Init(true);
}

void LevelSucceedLayout::SetTexts() {
    bool isDaily = LevelManager::CurrentLevelType == LevelType::Daily;
    dailyCompletedText->object->SetShown(isDaily);
    levelTmp->SetVariable("level", std::to_string(LevelManager::CurrentLevelNo));
    levelTmp->Set(isDaily ? LocalizationHelper::Upper(LocalizationHelper::MonthAndDay(LevelManager::Daily().GetDailyDate(LevelManager::CurrentLevelNo)))
                          : "LEVEL {level}");
    endTmp->Set(LocalizationHelper::Upper(LocalizationHelper::GetLocalizedEndText(LevelManager::CurrentLevelID)));
    // Unseen until Greet brings it in.
    endTmp->SetAlpha(0);
}

void LevelSucceedLayout::SetCard() {
    // With a start at level 10 and an interval of 5 the card comes at 10, 15, 20 and so on. An
    // interval of 0 means level 10 alone, and is tested first because a remainder by 0 is
    // undefined.
    int after = LevelManager::CurrentLevelNo - FRCController::CrossPromoStartLevel(), interval = FRCController::CrossPromoInterval();
    crossPromo->SetShown(!MyIAPManager::IsAdsRemoved() && after >= 0 && (interval ? after % interval == 0 : after == 0));
}

void LevelSucceedLayout::SetDailyButtons(bool isLevelCompletedFirstTime) {
    bool isDaily = LevelManager::CurrentLevelType == LevelType::Daily;
    mainTopButtons->SetShown(!isDaily);
    mainBottomButtons->SetShown(!isDaily);
    dailyButtons->SetShown(isDaily);
    // Read anew for each party and kept, so that Claim pays the amounts that the buttons show.
    _defaultClaimAmount = FRCController::DailyDefaultBulbAmount().Value();
    _rewardedClaimAmount = FRCController::DailyRewardedBulbAmount().Value();
    defaultClaimButton->Get<Label>()->SetVariable("amount", std::to_string(_defaultClaimAmount));
    rewardedClaimButton->Get<Label>()->SetVariable("amount", std::to_string(_rewardedClaimAmount));
    defaultClaimButton->object->SetShown(isLevelCompletedFirstTime);
    rewardedClaimButton->object->SetShown(isLevelCompletedFirstTime && MyAdManager::IsRewardedAdReady());
    rateDailyLevelContainer->SetShown(isLevelCompletedFirstTime);
    // While a reward waits there is no way home among the daily buttons; Claim brings it.
    dailyHomeButton->object->SetShown(!isLevelCompletedFirstTime);
}

// The badge button stands in for "next" and "home": a full slider leaves only the badge to tap,
// until OnBadgeUnlockedButtonClick switches back.
void LevelSucceedLayout::SetMainButtons(bool isFull) {
    badgeUnlockedButton->object->SetShown(isFull);
    nextLevelButton->object->SetShown(!isFull);
    mainHomeButton->object->SetShown(!isFull);
}

// Who has seen enough taps anywhere, and all is there.
void LevelSucceedLayout::OnFrame() {
    // The guests give way to the card, whenever it is shown.
    guests->SetShown(!crossPromo->IsShown());
    // The buttons become interactable when the party is over, and from then on a tap no longer
    // means hurry.
    if (buttonsHolder->isInteractable || !IsFocused() || Input::isLocked) return;
    for (auto& touch : Input::Touches()) _isInHurry = _isInHurry || touch.phase == TouchPhase::Began;
    // The wish stays until ClearStage, and each new step is completed in a following frame, so one
    // tap hurries through all that are left.
    if (_isInHurry) _step.Complete();
}

// Keeps the tween before the caller awaits it, which is what lets OnFrame complete it.
Tween LevelSucceedLayout::Step(Tween tween) { return _step = tween; }

void LevelSucceedLayout::ClearStage() {
    buttonsHolder->isInteractable = _isInHurry = false;
    clap->Hide();
    // A scale of 0 hides the groups without touching what SetDailyButtons decided to show;
    // BringButtons grows them again.
    for (Thing thing : {Thing(mainTopButtons), Thing(mainBottomButtons), Thing(mainHomeButton), Thing(dailyButtons)}) thing->scale = {};
    for (Thing slider : {Thing(vorlenPointsSlider), Thing(vorlenPointsSliderSmall), Thing(levelChallengeSlider), Thing(masterLevelEndSlider)}) slider->Hide();
}

// The closing line is the smile at the end, and has the stage for itself. Then the friends jump in and clap.
Task<> LevelSucceedLayout::Greet() {
    float after = 0.5f;
    // The delay is raised before it is passed: the friends start at 0.62, 0.74, 0.86 s and so on,
    // and the card together with the last of them.
    for (auto* friendly : guests->Parts()) Juice::Arrive(friendly, {0, -2}, 0.6f, after += 0.12f);
    Juice::Arrive(crossPromo, {0, -2}, 0.6f, after);
    Juice::Arrive(endTmp, {}, 0.4f, 0.15f);
    endTmp->SetAlpha(1);
    co_await Step(Sequence().Wait(0.6f));
    clap->Show();
    Audio::Play("gen-applause");
    confetti->Play();
    // Two loops of 1.4 s, there and back, make 2.8 s. It is only started here, and Init waits for
    // its end.
    _applause = MoveLocalToY(clap, -100, 1.4f).SetEase(Ease::OutBack).SetLoops(2, Loop::Yoyo);
    co_await Step(Sequence().Wait(0.6f));
}

Task<> LevelSucceedLayout::BringButtons() {
    if (LevelManager::CurrentLevelType == LevelType::Daily) {
        co_await Step(ScaleTo(dailyButtons, 1, 1).SetEase(Ease::OutBack));
    } else {
        co_await Step(ScaleTo(mainTopButtons, 1, 0.75f).SetEase(Ease::OutBack));
        co_await Step(ScaleTo(mainBottomButtons, 1, 0.75f).SetEase(Ease::OutBack));
        co_await Step(ScaleTo(mainHomeButton, 1.07f, 0.2f));
    }
    // Last, so that nothing can be pressed while the buttons still grow.
    buttonsHolder->isInteractable = true;
}

Task<> LevelSucceedLayout::MoveSliders() {
    if (LevelManager::CurrentLevelType == LevelType::Main) {
        bool isInChallenge = LevelChallengeManager::ChallengeState() == LevelChallengeState::Active;
        levelChallengeSlider->SetShown(isInChallenge);
        // During a challenge two sliders share the stage, so the small one is taken.
        auto* slider = isInChallenge ? vorlenPointsSliderSmall : vorlenPointsSlider;
        slider->object->Show();
        co_await slider->Initialize();
        // Known only after Initialize has run, which is why the buttons are set a second time.
        SetMainButtons(slider->IsFull());
    } else if (LevelManager::CurrentLevelType == LevelType::Master) {
        masterLevelEndSlider->object->Show();
        co_await masterLevelEndSlider->Initialize();
    }
}

void LevelSucceedLayout::RateLevel(bool isLike, Button* button) {
    _levelLikeStatus = isLike ? LikeStatus::Like : LikeStatus::Dislike;
    // The old choice turns white before the new one is coloured, so pressing the same button twice
    // leaves it selected.
    if (_selectedRateButton) _selectedRateButton->Get<Frame>()->color = WHITE;
    _selectedRateButton = button;
    button->Get<Frame>()->color = rateButtonSelectedColor;
}

// Called on leaving and not on each press, so the player can change his mind; without a press it
// passes None.
void LevelSucceedLayout::StoreRating() { LevelManager::SetLevelLikeStatus(_levelLikeStatus); }

void LevelSucceedLayout::Claim(bool isRewarded) {
    // The amount is written down as owed before it is paid, and Pay then settles that debt.
    Owed::Set(Debt::Day, isRewarded ? _rewardedClaimAmount : _defaultClaimAmount);
    Owed::Pay(Debt::Day);
    // Both buttons go, whichever was pressed, so the day's reward isn't claimed again from here.
    for (auto* button : {defaultClaimButton, rewardedClaimButton}) button->object->Hide();
    dailyHomeButton->object->Show();
}

Task<> LevelSucceedLayout::OnBadgeUnlockedButtonClick() {
    // Who has a first prize already sees the next one right here. Who hasn't is taken home, where
    // the tutorial shows the way.
    if (VorlenPointsManager::IsFirstPrizeCollected()) {
        co_await CollectionDetailsPopup::InitializeAndShowAsync(VorlenPointsManager::CurrentPrizeData(), true);
    } else {
        StoreRating();
        // Awaited, so that the way home is finished before the tutorial opens there.
        co_await LevelManager::ReturnHomepage();
        auto* home = co_await UIManager::GetUIAsync<HomeLayout>();
        home->ShowVorlenPointsTutorial();
    }
    SetMainButtons(false);
}

// Small buttons.

void LikeDislikeButtonAnimations::OnCreate() {
    // Only the motion happens here; LevelSucceedLayout::RateLevel keeps the choice.
    likeButton->onClick += [this] { LikeButtonPressed(); };
    dislikeButton->onClick += [this] { DislikeButtonPressed(); };
}

void LikeDislikeButtonAnimations::LikeButtonPressed() {
    // The flag is set and tested in one go: a second press in a row doesn't play the motion again,
    // but one after a dislike does.
    if (!std::exchange(_likePressed, true)) PunchTurn(likeButton, 18, 0.93333f, 4);
    _dislikePressed = false;
}

void LikeDislikeButtonAnimations::DislikeButtonPressed() {
    if (!std::exchange(_dislikePressed, true)) ShakeTurn(dislikeButton, 2.8f, 12);
    _likePressed = false;
}

void DailyShareButton::OnClick() {
    // The common part of a button's click runs first, then the picture goes to this button's
    // platform.
    ButtonBase::OnClick();
    DailyShareManager::ShareScreenshot(sharePlatform);
}
