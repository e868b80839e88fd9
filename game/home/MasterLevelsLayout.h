// The way into the master levels while some are still to be won.
#pragma once
#include "game/stickers/VorlenPointsSliders.h"

class MasterLevelsLayout : public LayoutBase {
    FIELD(MasterLevelHomeSlider*, masterLevelSlider);
    FIELD(Button*, playButton);
public:
    void OnCreate() override;
    Task<> ShowAsync() override;
};
