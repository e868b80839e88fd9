/*
 * A layout with a play button, wired up in OnCreate.
 */
#pragma once
#include "game/ui/Screens.h"

class HomeLayout : public LayoutBase {
    Button* playButton;
    SCREEN(HomeLayout, LayoutBase, playButton)
public:
    void OnCreate() override;
    void OnShown() override;
};
