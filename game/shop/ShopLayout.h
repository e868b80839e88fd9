// The shop. Time stands still meanwhile, for it is opened out of a level, too.
#pragma once
#include "engine/Event.h"
#include "game/ui/Screens.h"

class ShopLayout : public LayoutBase {
    FIELD(SceneObject*, fpo1Pack);           // for the first purchase
public:
    static Task<> Open();                    // back leads to where the player was
    void OnAdded() override;
    void OnShown() override;
    void OnHidden() override;

private:
    Event<>::Id _listener;
};
