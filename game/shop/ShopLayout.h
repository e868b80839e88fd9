// The shop. Time stands still meanwhile, for it is opened out of a level, too.
#pragma once
#include "game/ui/Screens.h"

class ShopLayout : public LayoutBase {
public:
    static Task<> Open();                    // back leads to where the player was
    void OnAdded() override;
};
