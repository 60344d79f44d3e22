/*
 * Runs the shop for keys. TrySetupKeyShop asks the creator of shop popups to open it, Setup then
 * lists the packages for sale as copies of one hidden item, and a click on an item leads to
 * PurchasePackage. What follows a successful purchase is held by the creator and not by the popup,
 * so it does not depend on the popup being open.
 */
#include "economy/view/shop/Popup_KeyShop.h"

#include <algorithm>
#include <fmt/format.h>

#include "economy/shop/BrisquelShopCenter.h"
#include "economy/shop/ShopCenteralConfig.h"
#include "economy/view/Purchase.h"
#include "economy/view/shop/ShopPackagePresenter.h"
#include "economy/view/shop/ShopPopupCreator.h"
#include "kit/ValueType.h"
#include "runtime/interface/Layout.h"
#include "ui/rewards/RewardGiving.h"

const Named<KeyShopItem, Base> namedItem("Zoror3.Shop.KeyShopItem");
const Named<Popup_KeyShop, GameState> namedPopup_KeyShop("Popup_KeyShop");

// The package is moved into the field first, and all that follows reads the field, as the
// parameter is empty from then on.
void KeyShopItem::Setup(std::shared_ptr<KeyShopPackage> newPackage,
                        Delegate<const std::shared_ptr<KeyShopPackage>&> onClick) {
    package = std::move(newPackage);
    onPurchaseButtonClick = std::move(onClick);
    SetTag(package->tag.GetValue());
    SetPackageIcon(package->iconIndex);
    titleText->SetText(package->title.GetValue());
    keyCountText->SetText(fmt::to_string(package->reward.count));
    priceText->SetText(PriceTextOf(*package));
}

void KeyShopItem::SetTag(std::string_view tag) {
    // Without a tag its whole frame goes, not only the text.
    tagParentObject->SetActive(!tag.empty());
    tagText2->SetText(tag);
}

void KeyShopItem::SetPackageIcon(int iconIndex) {
    // An index out of range gets the nearest icon: with four icons, 7 shows the last and -1 the
    // first. There has to be at least one icon, since the upper bound would otherwise lie below
    // the lower one. The other icons are not switched off, so they have to be hidden in the item
    // that is copied.
    const int last = static_cast<int>(packageIconObjects.size()) - 1;
    packageIconObjects.at(std::clamp(iconIndex, 0, last))->SetActive(true);
}

void KeyShopItem::Describe(Fields& field) {
    Base::Describe(field);
    field("tagParentObject", tagParentObject);
    field("packageIconObjects", packageIconObjects);
    field("titleText", titleText);
    field("tagText2", tagText2);
    field("keyCountText", keyCountText);
    field("priceText", priceText);
    field.Call("PurchaseButtonClick", &KeyShopItem::PurchaseButtonClick);
}

void Popup_KeyShop::TrySetupKeyShop(std::string_view page, Delegate<> updateGUIAction) {
    ShopPopupCreator& shops = ServiceLocator::Find<ShopPopupCreator>();
    // The page is copied into a string, because the view may no longer be valid when the popup is
    // set up.
    const auto setUp = [page = std::string(page), updateGUIAction](Popup_KeyShop& popup) {
        popup.Setup(page, updateGUIAction);
    };
    shops.TryOpenShop<Popup_KeyShop>({shops, setUp});
}

void Popup_KeyShop::Setup(std::string newPage, Delegate<> newOnPurchaseSucceed) {
    page = std::move(newPage);
    onPurchaseSucceed = std::move(newOnPurchaseSucceed);
    auto packages = ServiceLocator::Find<BrisquelShopCenter>().PackagesIn<KeyShopPackage>(ShopCategories::Keys);
    // Packages not for sale are dropped before the count below, so they do not affect whether the
    // list scrolls.
    std::erase_if(packages, [](const auto& package) { return !package->IsForSale(); });
    for (const std::shared_ptr<KeyShopPackage>& package : packages) {
        Node& item = keyShopItem->GetNode().Copy(*specialPackagesParent);
        item.SetActive(true);
        item.Get<KeyShopItem>()->Setup(package, {*this, &Popup_KeyShop::PurchasePackage});
    }
    // The limit itself still counts as few: at 3, three packages stand still and a fourth makes
    // the list scroll.
    const bool isLow = LowNumberOfBoxes >= static_cast<int>(packages.size());
    packagesScroll->SetEnabled(!isLow);  // a few packages are centred instead
    // The new items have to be laid out before the scroll position is set, as that position
    // depends on the size of the content.
    Layout::Rebuild(*packagesScroll->Content());
    if (!isLow) packagesScroll->SetPosition({0, 1});
}

void Popup_KeyShop::PurchasePackage(const std::shared_ptr<KeyShopPackage>& package) {
    ShopPopupCreator& shops = ServiceLocator::Find<ShopPopupCreator>();
    // Holds copies of all it needs and not the popup, which may be closed by the time the store
    // answers. For the same reason the HUD is checked before use.
    const auto show = [package, onPurchaseSucceed = onPurchaseSucceed, hud = hudPresentationController] {
        if (hud) hud->UpdateHud(HudType::Key);
        onPurchaseSucceed();
        Rewards::Show(package->reward, {}, {.isPurchase = true, .hud = hud});
    };
    // The delegate is bound to the creator of popups, so that closing this popup does not cut off
    // the showing of keys already paid for.
    Purchase::Buy(
        {.package = package, .page = page, .from = {"OtherShops", "KeyShop_Default_" + package->SkuInCamelCase()}},
        {shops, show});
}

void Popup_KeyShop::Describe(Fields& field) {
    GameState::Describe(field);
    field("LowNumberOfBoxes", LowNumberOfBoxes);
    field("packagesScroll", packagesScroll);
    field("keyShopItem", keyShopItem);
    field("specialPackagesParent", specialPackagesParent);
    field("hudPresentationController", hudPresentationController);
}
