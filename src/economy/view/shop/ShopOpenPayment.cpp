#include "economy/view/shop/ShopOpenPayment.h"

#include <algorithm>
#include <fmt/ranges.h>

#include "economy/piggybank/PiggyBankManager.h"
#include "economy/shop/PurchasePossibilityChecker.h"
#include "economy/shop/ShopCenteralConfig.h"
#include "economy/view/Purchase.h"
#include "economy/view/piggybank/Popup_PiggyBank.h"
#include "economy/view/shop/Popup_KeyShop.h"
#include "economy/view/shop/Popup_Shop.h"
#include "economy/view/shop/ShopPopupCreator.h"
#include "economy/view/shop/ShopPurchaseFailureMessageUtility.h"
#include "kit/Numbers.h"
#include "kit/Text.h"
#include "runtime/device/Device.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_ConfirmBox.h"

namespace {

// Opens the shop as well, as it shows what the player gets.
template <class Shop, class Package>
Delegate<> BuyAgainIn(const std::shared_ptr<Package>& package) {
    ShopPopupCreator& shops = ServiceLocator::Find<ShopPopupCreator>();
    const auto buy = [package](Shop& popup) {
        popup.Setup("map", {});
        popup.PurchasePackage(package);
    };
    return {shops, [&shops, buy] { shops.TryOpenShop<Shop>({shops, buy}); }};
}

OpenPayments Noted() { return OpenPayments("PackagesInPayment"); }

bool IsSoldInShops(const std::string& sku) {
    const BrisquelShopCenter& shop = ServiceLocator::Find<BrisquelShopCenter>();
    const auto sells = [&](std::string_view category) {
        const auto packages = shop.PackagesIn<HardCurrencyPackage>(category);
        return std::ranges::any_of(packages, [&sku](const auto& package) { return package->sku == sku; });
    };
    using namespace ShopCategories;
    return sells(Bundles) || sells(Coins) || sells(Keys) || sells(PiggyBank);
}

}  // namespace

ShopOpenPayment::ShopOpenPayment() : inPayment(Noted()) {
    if (!inPayment.Get().empty()) others = Split(inPayment.Get(), "\n");
    std::erase_if(others, IsSoldInShops);
    BrisquelShopCenter& shop = ServiceLocator::Find<BrisquelShopCenter>();
    started = shop.OnPurchaseStarted.Connect(*this, [this](const ShopPackage& package) { Note(package); });
    paid = shop.OnPurchaseGranted.Connect(*this, &ShopOpenPayment::Forget);
    failed = shop.OnPurchaseFailed.Connect(*this, [](const ShopPackage& package, const PurchaseFailureResult& result) {
        if (ShopPurchaseFailureMessageUtility::HasStoreRefused(result)) Forget(package);
    });
}

// Without a network, no payment can begin.
void ShopOpenPayment::Note(const ShopPackage& package) {
    const Ptr<const HardCurrencyPackage> priced = As<HardCurrencyPackage>(package);
    if (!priced || priced->IsFree() || inPayment.Has(*priced) || !ServiceLocator::Find<Device>().IsOnline()) return;
    inPayment.Add(*priced);
    asked.erase(priced->sku);
}

void ShopOpenPayment::Forget(const ShopPackage& package) {
    const OpenPayments inPayment = Noted();
    const Ptr<const HardCurrencyPackage> priced = As<HardCurrencyPackage>(package);
    if (priced && inPayment.Has(*priced)) inPayment.Remove(*priced);
}

bool ShopOpenPayment::IsOpen(const HardCurrencyPackage& package) const {
    return inPayment.Has(package) && !Purchase::IsInPayment(package) && !asked.contains(package.sku);
}

ShopOpenPayment::Payment ShopOpenPayment::Next() const {
    const bool canBuy = ServiceLocator::Find<Device>().IsOnline() && PurchasePossibilityChecker::IsPurchasePossible();
    if (inPayment.Get().empty() || !canBuy) return {};
    const BrisquelShopCenter& shop = ServiceLocator::Find<BrisquelShopCenter>();
    for (const auto& bundle : shop.PackagesIn<ShopBundlePackage>(ShopCategories::Bundles))
        if (IsOpen(*bundle)) return {bundle, bundle->title.GetValue(), BuyAgainIn<Popup_Shop>(bundle)};
    for (const auto& coins : shop.PackagesIn<ShopCoinPackage>(ShopCategories::Coins))
        if (IsOpen(*coins))
            return {coins, Localized("UI/SpecialOffer/Coins", GroupedText(std::int64_t{coins->reward.count})),
                    BuyAgainIn<Popup_Shop>(coins)};
    for (const auto& keys : shop.PackagesIn<KeyShopPackage>(ShopCategories::Keys))
        if (IsOpen(*keys)) return {keys, keys->title.GetValue(), BuyAgainIn<Popup_KeyShop>(keys)};
    if (!ServiceLocator::Has<PiggyBankManager>() || !Bank().IsFirstGoalReached()) return {};
    const std::shared_ptr<PiggyBankPackage> savings = Bank().GetCurrentPackage();
    if (!savings || !IsOpen(*savings)) return {};
    ShopPopupCreator& shops = ServiceLocator::Find<ShopPopupCreator>();
    const auto openBank = [&shops] {
        Popup_PiggyBank::TryPiggyBankShop({shops, [](Popup_PiggyBank& popup) { popup.OnPurchaseButtonClick(); }});
    };
    return {savings, Localized("UI/PiggyBank/Title"), {shops, openBank}};
}

void ShopOpenPayment::Ask(MenuTurn turn) {
    const Payment payment = Next();
    turn.End();
    if (!payment.package) return TellAboutOthers();
    asked.insert(payment.package->sku);
    const auto answer = [payment](bool hasPaid) {
        if (hasPaid) return payment.buyAgain();
        Forget(*payment.package);
    };
    Popup_ConfirmBox::Ask(Localized("Message/Shop/OpenPayment", payment.name), {*this, answer});
}

bool ShopOpenPayment::HasOthers() const {
    return std::ranges::any_of(Split(inPayment.Get(), "\n"),
                               [this](const std::string& sku) { return std::ranges::count(others, sku) > 0; });
}

void ShopOpenPayment::TellAboutOthers() {
    std::vector<std::string> open = Split(inPayment.Get(), "\n");
    std::erase_if(open, [this](const std::string& sku) { return std::ranges::count(others, sku) > 0; });
    inPayment.Set(fmt::format("{}", fmt::join(open, "\n")));
    others.clear();
    Popup_ConfirmBox::Tell(Localized("Message/Shop/OtherOpenPayment"));
}
