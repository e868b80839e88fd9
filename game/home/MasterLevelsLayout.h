// The way into the master levels while some are still to be won.
#pragma once
#include "game/stickers/VorlenPointsSliders.h"

class MasterLevelsLayout : public LayoutBase {
    MasterLevelHomeSlider* masterLevelSlider;
    Button* playButton;
    SCREEN(MasterLevelsLayout, LayoutBase, masterLevelSlider, playButton)
public:
    void OnCreate() override;
    Task<> ShowAsync() override;
};
