/*
 * Shows what a product costs and brings, and starts its purchase. SetButton decides both and keeps
 * the result in _sold and _walletItems; it runs when the button appears, when it gets another
 * product, and on three events, since ads, store or bulb count may change meanwhile. OnClick hands
 * on just those two, so the purchase promises what the player last saw.
 */
#include "game/shop/IAPButtonHandler.h"

#include "game/shop/EconomyManager.h"
#include "game/shop/IAPManager.h"

COMPONENT(IAPButtonHandler)
COMPONENT(HideOnAdsRemoved)

void IAPButtonHandler::OnShown() {
    SetButton();
    auto setAgain = [this] { SetButton(); };
    _adsListener = MyIAPManager::OnAdsRemoved += setAgain;
    _storeListener = IAPManager::IAPSystemInitialized += setAgain;
    _bulbListener = EconomyManager::OnBulbCountChanged += [=](int, int) { setAgain(); };  // a pack may double them
}

// The handlers hold this button, so what OnShown added is taken off here; else an event would
// still call it when hidden or gone.
void IAPButtonHandler::OnHidden() {
    MyIAPManager::OnAdsRemoved -= _adsListener;
    IAPManager::IAPSystemInitialized -= _storeListener;
    EconomyManager::OnBulbCountChanged -= _bulbListener;
}

void IAPButtonHandler::OnClick() {
    ButtonBase::OnClick();
    IAPManager::Buy(_sold, _walletItems);
}

void IAPButtonHandler::UpdateCatalogItemInfo(const std::string& newProduct) {
    product = newProduct;
    SetButton();
}

static std::string PackContent(const IAPWalletItems& items) {
    if (items.Bulb == 0) return items.RemoveAds ? "No ads!" : "";
    return std::to_string(items.Bulb) + "<picture=light-bulb>" + (items.RemoveAds ? " + <picture=bulb-packs/no-ads-sign>" : "");
}

void IAPButtonHandler::SetButton() {
    if (product.empty()) return;             // nobody has said yet what it sells
    auto& wanted = IAPCatalogItems::Get(product);
    // Item() looks up _sold, so this line has to come before the first Item() below.
    _sold = !MyIAPManager::HasAds() && !wanted.withoutAds.empty() ? wanted.withoutAds : product;
    _walletItems = Item().WalletItemsToAdd();
    bool isOpen = IAPManager::IAPSystemInitialized.HasCome(), isCheaper = isOpen && Item().DiscountPercentage() > 0;
    button->isInteractable = isOpen;
    itemImage->Become(Item().picture);
    packContentText->Set(PackContent(_walletItems));
    priceText->Set(isOpen ? IAPCatalogItems::PriceText(Item().AskedPrice()) + " " + IAPCatalogItems::Instance()->currency : "---");
    oldPriceText->Set(IAPCatalogItems::PriceText(Item().price));
    discountText->Set("-" + std::to_string(Item().DiscountPercentage()) + "%");
    for (auto* text : {oldPriceText, discountText}) text->object->SetShown(isCheaper);
}
