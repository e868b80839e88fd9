#include "game/play/GameplayLayout.h"

#include "game/play/LevelManager.h"
#include "game/settings/AudioManager.h"
#include "game/settings/LocalizationHelper.h"
#include "puzzle/Inventory.h"

COMPONENT(GameplayLayout)

void GameplayLayout::OnCreate() {
    LayoutBase::OnCreate();
    hintsButton->onClick += [this] {
        hintsTab->Init();
        hintsTab->ShowAsync();
    };
    skipLevelButton->onClick += [this] { skipLevelPopup->ShowAsync(); };
}

static WatchRewardedAd::Events RewardedEvents() {
    int levelNo = LevelManager::CurrentLevelNo;
    switch (LevelManager::CurrentLevelType) {
        case LevelType::Daily: return {{"c_ad_rewarded_daily_level_total", {}}, {"c_ad_rewarded_daily_level_" + LevelManager::Daily().GetDateAsEventString(levelNo), {}}};
        case LevelType::Master: return WatchRewardedAd::EventsOfLevel("master_level", levelNo);
        default: return WatchRewardedAd::EventsOfLevel("gameplay", levelNo);
    }
}

void GameplayLayout::Init() {
    LevelType type = LevelManager::CurrentLevelType;
    bool isMain = type == LevelType::Main, isMaster = type == LevelType::Master;
    auto& daily = LevelManager::Daily();
    questionTmp->Set("");
    levelMenuButton->object->SetShown(isMain);
    skipLevelButton->object->SetShown(isMain);
    dailyLevelsButton->SetShown(isMain && daily.UniqueLevelCount() > 0 && !daily.IsDailyCompletedToday());

    // A level with a bar for things has the button there.
    auto* inventoryAd = Inventory::Current && Inventory::Current->WatchRewardedAd() ? Inventory::Current->WatchRewardedAd()->Get<WatchRewardedAd>() : nullptr;
    watchRewardedAd->object->SetShown(!inventoryAd);
    (inventoryAd ? inventoryAd : watchRewardedAd)->firebaseEvents = RewardedEvents();

    levelTmp->object->SetShown(!isMaster);
    masterLevelTmp->object->SetShown(isMaster);
    std::string number = std::to_string(LevelManager::CurrentLevelNo);
    masterLevelTmp->SetVariable("level", number);
    levelTmp->SetVariable("level", number);
    levelTmp->Set(isMain ? "Level {level}" : LocalizationHelper::MonthAndDay(daily.GetDailyDate(LevelManager::CurrentLevelNo)));
}

Task<> GameplayLayout::ShowAsync() {
    AudioManager::StartPlaylist(AudioManager::GameplayPlaylist);
    co_await LayoutBase::ShowAsync();
}

Task<> GameplayLayout::ShowExampleAsync() {
    LevelManager::StartLevel(1);
    co_return;
}

void GameplayLayout::OnBackButtonSignalReceived() {
    if (settingsButton->IsPanelOpen()) settingsButton->ToggleSettingsButtonClick();
    else LevelManager::ReturnHomepage();
}
