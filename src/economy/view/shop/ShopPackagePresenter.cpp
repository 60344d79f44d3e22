/*
 * Fills the parts that package cards have in common: price, former price, icon, tag and title.
 * Setup of the derived template runs Show before InternalSetup, so a subclass can adjust what is
 * set here. The title and the tag are optional and are skipped if not bound.
 */
#include "economy/view/shop/ShopPackagePresenter.h"

#include <utility>

#include "kit/Text.h"
#include "kit/ValueType.h"
#include "shell/framework/Localization.h"
#include "ui/MoneyStringFormatting.h"

void AnimatatedPackage::Describe(Fields& field) {
    Base::Describe(field);
    field("animator", animator);
}

std::string PriceTextOf(const HardCurrencyPackage& package) {
    return package.IsFree() ? Localized("UI/General/Free") : MoneyStringFormatting::FormatMoneyToString(package.price);
}

void HardCurrencyPackagePresenter::Show(const HardCurrencyPackage& package) {
    if (!package.IsForSale()) return SetActive(false);
    SetupTag(package.tag.GetValue());
    priceText->SetText(PriceTextOf(package));
    // With an iconIndex of 2, the third icon is shown and the others are hidden; an index outside
    // the list hides all of them.
    for (int index = 0; const Ref<Node>& icon : iconSceneNodes) icon->SetActive(index++ == package.iconIndex);
    const Money& previousPrice = package.discountInfo.beforeDiscountPrice;
    const bool isReduced = package.discountInfo.hasDiscount && MoneyUtilities::IsValid(previousPrice);
    if (isReduced) previousPriceText->SetText(MoneyStringFormatting::FormatMoneyToString(previousPrice));
    ShowPreviousPrice(isReduced);
    if (titleText) titleText->SetText(package.title.GetValue());
}

void HardCurrencyPackagePresenter::SetupTag(std::string_view tag) {
    if (!tagTextParentSceneNode) return;
    tagTextParentSceneNode->SetActive(!tag.empty());
    // The tag can hold a backslash followed by n as two characters, which become a real line break
    // here.
    if (!tag.empty()) tagText->SetText(Replaced(tag, "\\n", "\n"));
}

// The store may tell the price while the package is already on the screen.
void HardCurrencyPackagePresenter::ShowPreviousPrice(bool isThereOne) {
    // Each change swaps the price's height with the unused one, so a repeated call with the same
    // value must return here, or it would swap them back. With a height of 0 and an unused one of
    // -20, showing the former price puts the price at -20 and keeps 0 for the way back.
    if (previousPriceContainer->IsActive() == isThereOne) return;
    previousPriceContainer->SetActive(isThereOne);
    Node& price = priceText->GetNode();
    const Vector3 place = price.Position();
    price.SetPosition({place.x, std::exchange(unusedPriceHeight, place.y), place.z});
}

void HardCurrencyPackagePresenter::SetPurchasedBefore() {
    ShowPreviousPrice(false);
    purchaseButton->SetInteractable(false);
    priceText->SetText(Localized("Message/General/YouGotItBefore"));
}

void HardCurrencyPackagePresenter::Describe(Fields& field) {
    AnimatatedPackage::Describe(field);
    field("iconSceneNodes", iconSceneNodes);
    field("titleText", titleText, {.optional = true});
    field("priceText", priceText);
    field("tagText", tagText, {.optional = true});
    field("tagTextParentSceneNode", tagTextParentSceneNode, {.optional = true});
    field("previousPriceText", previousPriceText);
    field("previousPriceContainer", previousPriceContainer);
    field("purchaseButton", purchaseButton);
    field.Call("OnClick", &HardCurrencyPackagePresenter::OnClick);
}
