// The shop. Time stands still meanwhile, for it is opened out of a level, too.
#pragma once
#include "engine/Event.h"
#include "game/shop/WatchRewardedAd.h"

class ShopLayout : public LayoutBase {
    FIELD(SceneObject*, fpo1Pack);           // for the first purchase
    FIELD(SceneObject*, pack1, pack2, pack4, silence);
    FIELD(WatchRewardedAd*, watchRewardedAd) = nullptr;
public:
    static Task<> Open();                    // back leads to where the player was
    void OnAdded() override;
    void OnShown() override;
    void OnCreate() override;
    void OnHidden() override;
    Task<> OnUIExitAsync() override;         // offers an advertisement to who leaves

private:
    void SetCards();
    Event<>::Id _listener, _adsListener;
};
