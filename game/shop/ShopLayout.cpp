#include "game/shop/ShopLayout.h"

#include "game/ads/MyAdManager.h"
#include "game/shop/MyIAPManager.h"

COMPONENT(ShopLayout)

void ShopLayout::OnAdded() {
    LayoutBase::OnAdded();
    object->GetOrAdd<StopsTime>();
}

void ShopLayout::OnCreate() {
    watchRewardedAd->firebaseEvents = {{"c_ad_rewarded_shop_total", {}}};
    LayoutBase::OnCreate();
}

void ShopLayout::OnShown() {
    fpo1Pack->SetShown(MyIAPManager::IsFPO1Purchasable());
    _listener = MyIAPManager::OnFPO1Purchased += [this] { fpo1Pack->Hide(); };
}
void ShopLayout::OnHidden() { MyIAPManager::OnFPO1Purchased -= _listener; }

Task<> ShopLayout::OnUIExitAsync() {
    co_await LayoutBase::OnUIExitAsync();
    if (!MyAdManager::IsRewardedAdReady()) co_return;
    auto* popup = co_await UIManager::GetUIAsync<WatchRewardedAdPopup>();
    co_await popup->ShowAsync();
}

Task<> ShopLayout::Open() {
    Scene::Busy nobody(nullptr);
    auto* shop = co_await UIManager::GetUIAsync<ShopLayout>();
    if (!shop->IsVisible()) co_await shop->NavigateFromActiveLayoutAsync();
}
