// What stays around every level: its number and question above, help below.
#pragma once
#include "game/play/GameplayButtons.h"
#include "game/play/HintsTab.h"
#include "game/play/SkipLevelPopup.h"
#include "game/shop/WatchRewardedAd.h"

class GameplayLayout : public LayoutBase {
    FIELD(Label*, levelTmp, masterLevelTmp, questionTmp);
    FIELD(Button*, levelMenuButton, hintsButton, skipLevelButton);
    FIELD(SceneObject*, dailyLevelsButton);
    FIELD(WatchRewardedAd*, watchRewardedAd) = nullptr;
    FIELD(SettingsGameplayButton*, settingsButton);
    FIELD(HintsTab*, hintsTab);
    FIELD(SkipLevelPopup*, skipLevelPopup);

public:
    void OnCreate() override;
    void Init();                             // for the current level
    Text* QuestionTmp() { return questionTmp; }
    Task<> ShowAsync() override;
    void OnBackButtonSignalReceived() override;
    Task<> ShowExampleAsync() override;
};
