// The first thing that is seen: the game's icon, for two seconds.
#pragma once
#include "game/ui/Screens.h"

class SplashLayout : public LayoutBase {
    FIELD(Icon*, gameIcon);

public:
    static constexpr float DURATION = 2;
    void OnShown() override;
    void OnBackButtonSignalReceived() override {}
};
