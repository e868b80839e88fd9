// What stays around every level: its number and question above, help below.
#pragma once
#include "game/play/GameplayButtons.h"
#include "game/play/HintsTab.h"
#include "game/play/SkipLevelPopup.h"

class GameplayLayout : public LayoutBase {
    Label *levelTmp, *masterLevelTmp, *questionTmp;
    Button *levelMenuButton, *hintsButton, *skipLevelButton;
    SceneObject* dailyLevelsButton;
    SettingsGameplayButton* settingsButton;
    HintsTab* hintsTab;
    SkipLevelPopup* skipLevelPopup;
    SCREEN(GameplayLayout, LayoutBase, levelTmp, masterLevelTmp, questionTmp, levelMenuButton, hintsButton, skipLevelButton,
           dailyLevelsButton, settingsButton, hintsTab, skipLevelPopup)

public:
    void OnCreate() override;
    void Init();                             // for the current level
    Text* QuestionTmp() { return questionTmp; }
    Task<> ShowAsync() override;
    void OnBackButtonSignalReceived() override;
};
