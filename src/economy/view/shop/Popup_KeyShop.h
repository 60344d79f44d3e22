#pragma once

#include <vector>

#include "economy/shop/ShopPackages.h"
#include "runtime/interface/ScrollView.h"
#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"
#include "ui/menu/HudPresentationController.h"

class ShopPopupCreator;

// A package of keys in the shop.
class KeyShopItem : public Base {
  public:
    void Setup(std::shared_ptr<KeyShopPackage> newPackage, Delegate<const std::shared_ptr<KeyShopPackage>&> onClick);
    void PurchaseButtonClick() { onPurchaseButtonClick(package); }

    void Describe(Fields& field) override;

  private:
    void SetTag(std::string_view tag);
    void SetPackageIcon(int iconIndex);

    std::shared_ptr<KeyShopPackage> package;
    Delegate<const std::shared_ptr<KeyShopPackage>&> onPurchaseButtonClick;
    Ref<Node> tagParentObject;
    std::vector<Ref<Node>> packageIconObjects;
    Ref<TextAdapter> titleText;
    Ref<LocalText> tagText2;
    Ref<LocalText> keyCountText;
    Ref<LocalText> priceText;
};

// Sells keys, which unlock looks of things in the town.
class Popup_KeyShop : public GameState {
  public:
    // `page` tells where the player comes from. `updateGUIAction` is called after each purchase.
    static void TrySetupKeyShop(std::string_view page, Delegate<> updateGUIAction);

    void Setup(std::string newPage, Delegate<> newOnPurchaseSucceed);
    void PurchasePackage(const std::shared_ptr<KeyShopPackage>& package);

    void Describe(Fields& field) override;

  private:
    std::string page;
    Delegate<> onPurchaseSucceed;
    int LowNumberOfBoxes = 3;  // up to this many packages are centred and do not scroll
    Ref<ScrollView> packagesScroll;
    Ref<KeyShopItem> keyShopItem;
    Ref<Node> specialPackagesParent;
    Ref<HudPresentationController> hudPresentationController;
};
