/*
 * Fits the shop's cards to what the player has bought and whether ads are allowed. OnShown sets
 * them and listens, so that a purchase made in the open shop changes them at once; OnHidden stops
 * listening. On the way out it offers a rewarded ad if one is ready.
 */
#include "game/shop/ShopLayout.h"

#include "game/ads/DravikGdprManager.h"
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

// Without advertisements the bundles are only bulbs, and cheaper: nobody should pay more for the same.
void ShopLayout::SetCards() {
    for (auto* card : {pack1, pack2, pack4, silence}) card->SetShown(MyIAPManager::HasAds());
    // Asks for the privacy choice alone, not HasAds: who paid to remove ads may still watch one
    // for bulbs.
    watchRewardedAd->object->SetShown(DravikGdprManager::Privacy().isAllowed);
}

void ShopLayout::OnShown() {
    SetCards();
    _adsListener = MyIAPManager::OnAdsRemoved += [this] { SetCards(); };
    fpo1Pack->SetShown(MyIAPManager::IsFPO1Purchasable());
    _listener = MyIAPManager::OnFPO1Purchased += [this] { fpo1Pack->Hide(); };
}
void ShopLayout::OnHidden() {
    MyIAPManager::OnAdsRemoved -= _adsListener;
    MyIAPManager::OnFPO1Purchased -= _listener;
}

Task<> ShopLayout::OnUIExitAsync() {
    co_await LayoutBase::OnUIExitAsync();
    if (!MyAdManager::IsRewardedAdReady()) co_return;
    auto* popup = co_await UIManager::GetUIAsync<WatchRewardedAdPopup>();
    co_await popup->ShowAsync();
}

Task<> ShopLayout::Open() {
    Scene::Busy nobody(nullptr);
    auto* shop = co_await UIManager::GetUIAsync<ShopLayout>();
    // With the shop already visible, a second call does nothing more.
    if (!shop->IsVisible()) co_await shop->NavigateFromActiveLayoutAsync();
}
