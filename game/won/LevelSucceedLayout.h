// The party after a level: its closing line, how far the next sticker is, and the way on.
#pragma once
#include "game/play/LevelTypes.h"
#include "game/shop/WatchRewardedAd.h"
#include "game/stickers/VorlenPointsSliders.h"
#include "services/ShareManager.h"

class LevelSucceedLayout : public LayoutBase {
    FIELD(Label*, levelTmp, endTmp, dailyCompletedText);
    FIELD(Button*, nextLevelButton, mainHomeButton, badgeUnlockedButton, mainLikeButton, mainDislikeButton);
    FIELD(Button*, defaultClaimButton, rewardedClaimButton, dailyHomeButton, dailyLikeButton, dailyDislikeButton);
    FIELD(WatchRewardedAd*, mainWatchRewardedAd);
    FIELD(Color, rateButtonSelectedColor);
    FIELD(ButtonGroup*, buttonsHolder);
    FIELD(SceneObject*, guests, crossPromo, clap, rateDailyLevelContainer, mainTopButtons, mainBottomButtons, dailyButtons);
    FIELD(Particles*, confetti);
    FIELD(VorlenPointsEndSlider*, vorlenPointsSlider, vorlenPointsSliderSmall);  // the second leaves room for the next one
    FIELD(SceneObject*, levelChallengeSlider);
    FIELD(MasterLevelEndSlider*, masterLevelEndSlider);

public:
    void OnCreate() override;
    Task<> Init(bool isLevelCompletedFirstTime);  // until its buttons are there
    void OnFrame() override;
    void OnBackButtonSignalReceived() override {}
    Task<> ShowExampleAsync() override;

private:
    void SetTexts();
    void SetCard();                          // of another game of ours
    void SetDailyButtons(bool isLevelCompletedFirstTime);
    void SetMainButtons(bool isFull);        // a sticker that waits to be taken comes before everything else
    // Its entrance, in this order.
    void ClearStage();
    Task<> Greet();
    Task<> MoveSliders();
    Task<> BringButtons();
    Tween Step(Tween tween);                 // who is in a hurry sees only its end

    void RateLevel(bool isLike, Button* button);
    void StoreRating();                      // when the player goes on
    void Claim(bool isRewarded);
    Task<> OnBadgeUnlockedButtonClick();

    Button* _selectedRateButton = nullptr;
    LikeStatus _levelLikeStatus = LikeStatus::None;
    int _defaultClaimAmount = 0, _rewardedClaimAmount = 0;
    Tween _step, _applause;
    bool _isInHurry = false;
};

// A thumb that is pressed nods, or shakes.
class LikeDislikeButtonAnimations : public ScreenPart {
public:
    FIELD(Button*, likeButton, dislikeButton);
    void OnCreate() override;
    void OnShown() override { _likePressed = _dislikePressed = false; }

private:
    void LikeButtonPressed();
    void DislikeButtonPressed();
    bool _likePressed = false, _dislikePressed = false;
};

// Shows a picture of today's level to the world.
class DailyShareButton : public ButtonBase {
public:
    FIELD(ShareManager::SharePlatform, sharePlatform) = ShareManager::SharePlatform::None;
    void OnClick() override;
};
