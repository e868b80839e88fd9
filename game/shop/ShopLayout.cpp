#include "game/shop/ShopLayout.h"

COMPONENT(ShopLayout)

void ShopLayout::OnAdded() {
    LayoutBase::OnAdded();
    object->GetOrAdd<StopsTime>();
}

Task<> ShopLayout::Open() {
    Scene::Busy nobody(nullptr);
    auto* shop = co_await UIManager::GetUIAsync<ShopLayout>();
    if (!shop->IsVisible()) co_await shop->NavigateFromActiveLayoutAsync();
}
