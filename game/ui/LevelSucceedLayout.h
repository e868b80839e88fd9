/*
 * A layout with a next button; Init is what brings it up.
 */
#pragma once
#include "game/ui/Screens.h"

class LevelSucceedLayout : public LayoutBase {
    Button* nextButton;
    SCREEN(LevelSucceedLayout, LayoutBase, nextButton)
public:
    void OnCreate() override;
    Task<> Init(bool isLevelCompletedFirstTime);
};
