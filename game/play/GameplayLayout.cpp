#include "game/play/GameplayLayout.h"

#include "game/play/LevelManager.h"
#include "game/settings/AudioManager.h"
#include "game/settings/LocalizationHelper.h"

COMPONENT(GameplayLayout)

void GameplayLayout::OnCreate() {
    LayoutBase::OnCreate();
    hintsButton->onClick += [this] {
        hintsTab->Init();
        hintsTab->ShowAsync();
    };
    skipLevelButton->onClick += [this] { skipLevelPopup->ShowAsync(); };
}

void GameplayLayout::Init() {
    LevelType type = LevelManager::CurrentLevelType;
    bool isMain = type == LevelType::Main, isMaster = type == LevelType::Master;
    auto& daily = LevelManager::Daily();
    questionTmp->Set("");
    levelMenuButton->object->SetShown(isMain);
    skipLevelButton->object->SetShown(isMain);
    dailyLevelsButton->SetShown(isMain && daily.UniqueLevelCount() > 0 && !daily.IsDailyCompletedToday());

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
