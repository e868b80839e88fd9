// A button that sells an item of the list. What it shows is what the player gets, and what he pays.
//
//     pack1: {use: shop-pack, product: pack1}
#pragma once
#include "game/shop/IAPCatalogItems.h"
#include "game/shop/MyIAPManager.h"
#include "game/ui/Buttons.h"

class IAPButtonHandler : public ButtonBase {
public:
    FIELD(std::string, product);
    FIELD(Icon*, itemImage);
    FIELD(Label*, packContentText, priceText, oldPriceText, discountText);

    void OnShown() override;
    void OnHidden() override;
    void OnClick() override;
    void UpdateCatalogItemInfo(const std::string& newProduct);  // it sells something else from now on
    const IAPCatalogItemInfo& Item() const { return IAPCatalogItems::Get(_sold); }
    const IAPWalletItems& WalletItems() const { return _walletItems; }

private:
    void SetButton();
    std::string _sold;                       // the product, or what stands in its place
    IAPWalletItems _walletItems;
    Event<>::Id _adsListener, _storeListener;
    Event<int, int>::Id _bulbListener;
};

// On what nobody needs who has no advertisements any more.
class HideOnAdsRemoved : public Component {
public:
    void OnShown() override { _listener = MyIAPManager::OnAdsRemoved += [this] { object->Hide(); }; }
    void OnHidden() override { MyIAPManager::OnAdsRemoved -= _listener; }
private:
    Event<>::Id _listener;
};
