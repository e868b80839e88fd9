// The party after a level: its closing line, how far the next sticker is, and the way on.
#pragma once
#include "game/play/LevelTypes.h"
#include "game/stickers/VorlenPointsSliders.h"
#include "services/ShareManager.h"

class LevelSucceedLayout : public LayoutBase {
    Label *levelTmp, *endTmp, *dailyCompletedText;
    Button *nextLevelButton, *mainHomeButton, *badgeUnlockedButton, *mainLikeButton, *mainDislikeButton;
    Button *defaultClaimButton, *dailyHomeButton, *dailyLikeButton, *dailyDislikeButton;
    Color rateButtonSelectedColor;
    ButtonGroup* buttonsHolder;
    SceneObject *clap, *rateDailyLevelContainer, *mainTopButtons, *mainBottomButtons, *dailyButtons;
    Particles* confetti;
    VorlenPointsEndSlider* vorlenPointsSlider;
    MasterLevelEndSlider* masterLevelEndSlider;
    SCREEN(LevelSucceedLayout, LayoutBase, levelTmp, endTmp, dailyCompletedText, nextLevelButton, mainHomeButton, badgeUnlockedButton,
           mainLikeButton, mainDislikeButton, defaultClaimButton, dailyHomeButton, dailyLikeButton, dailyDislikeButton,
           rateButtonSelectedColor, buttonsHolder, clap, rateDailyLevelContainer, mainTopButtons,
           mainBottomButtons, dailyButtons, confetti, vorlenPointsSlider, masterLevelEndSlider)

public:
    void OnCreate() override;
    Task<> Init(bool isLevelCompletedFirstTime);
    void OnBackButtonSignalReceived() override {}

private:
    void SetTexts();
    void SetDailyButtons(bool isLevelCompletedFirstTime);
    void SetMainButtons(bool isFull);        // a sticker that waits to be taken comes before everything else
    Task<> Enter();
    Task<> MoveSliders();

    void RateLevel(bool isLike, Button* button);
    void StoreRating();                      // when the player goes on
    void Claim();
    Task<> OnNextLevelButtonClicked();
    Task<> OnBadgeUnlockedButtonClick();

    Button* _selectedRateButton = nullptr;
    LikeStatus _levelLikeStatus = LikeStatus::None;
    int _defaultClaimAmount = 0;
};

// A thumb that is pressed nods, or shakes.
class LikeDislikeButtonAnimations : public Component {
public:
    Button *likeButton = nullptr, *dislikeButton = nullptr;
    FIELDS(likeButton, dislikeButton)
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
    ShareManager::SharePlatform sharePlatform = ShareManager::SharePlatform::None;
    MORE_FIELDS(ButtonBase, sharePlatform)
    void OnClick() override;
};
