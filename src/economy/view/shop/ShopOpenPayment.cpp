/*
 * Remembers purchases that were started and brings unfinished ones up again in the menu. Note
 * records a priced purchase in one of two stored lists, one for the shops and one for offers, and
 * Forget removes it. When the menu task is due, Next picks one open shop payment and Ask puts the
 * question; if there is none, the player is only told about offers. The set of asked SKUs keeps a
 * question from repeating until the SKU is noted afresh.
 */
#include "economy/view/shop/ShopOpenPayment.h"

#include "economy/piggybank/PiggyBankManager.h"
#include "economy/shop/OpenPayments.h"
#include "economy/shop/PurchasePossibilityChecker.h"
#include "economy/shop/ShopCenteralConfig.h"
#include "economy/view/Purchase.h"
#include "economy/view/piggybank/Popup_PiggyBank.h"
#include "economy/view/shop/Popup_KeyShop.h"
#include "economy/view/shop/Popup_Shop.h"
#include "economy/view/shop/ShopPopupCreator.h"
#include "kit/Numbers.h"
#include "runtime/device/Device.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_ConfirmBox.h"

namespace {

// Opens the shop as well, as it shows what the player gets.
template <class Shop, class Package>
Delegate<> BuyAgainIn(const std::shared_ptr<Package>& package) {
    ShopPopupCreator& shops = ServiceLocator::Find<ShopPopupCreator>();
    // The package is captured by value, since the purchase starts only when the opened popup is
    // handed to this function. Setup comes first, because Popup_Shop puts the page stored there
    // into the order.
    const auto buy = [package](Shop& popup) {
        popup.Setup("map", {});
        popup.PurchasePackage(package);
    };
    return {shops, [&shops, buy] { shops.TryOpenShop<Shop>({shops, buy}); }};
}

OpenPayments OfShops() { return OpenPayments("PackagesInPayment"); }
OpenPayments OfOffers() { return OpenPayments("OffersInPayment"); }

// Asks for its kind, as an offer may have the same SKU and bring more.
bool IsOfAShop(const HardCurrencyPackage& package) {
    return As<ShopBundlePackage>(package) || As<ShopCoinPackage>(package) || As<KeyShopPackage>(package) ||
           As<PiggyBankPackage>(package);
}

// Coins are named with those that a live event adds to them. It keeps that promise even after its end.
std::string NameOf(const std::shared_ptr<HardCurrencyPackage>& package) {
    if (As<PiggyBankPackage>(*package)) return Localized("UI/PiggyBank/Title");
    const Ptr<const ShopCoinPackage> sold = As<ShopCoinPackage>(*package);
    if (!sold) return package->title.GetValue();
    Order order{.package = package};
    // Nothing is bought with this order. It only collects the rewards that listeners add, of which
    // the coins are summed: 1000 sold and 200 added give 1200.
    Events().Propagate(ShopOrderEvent(order));
    std::int64_t coins = sold->reward.count;
    for (const SelectableReward& added : order.rewards)
        if (const std::unique_ptr<Reward> reward = added.GetReward(); As<CoinReward>(*reward)) coins += reward->count;
    return Localized("UI/SpecialOffer/Coins", GroupedText(coins));
}

}  // namespace

// The stored offers are read before purchases of this run are noted, so the flag speaks only of
// earlier runs.
ShopOpenPayment::ShopOpenPayment() : wasOfferInterrupted(!OfOffers().Get().empty()) {
    BrisquelShopCenter& shop = ServiceLocator::Find<BrisquelShopCenter>();
    started = shop.OnPurchaseStarted.Connect(*this, [this](const ShopPackage& package) { Note(package); });
}

bool ShopOpenPayment::MayBePaid(const HardCurrencyPackage& package) { return OfShops().Has(package); }

// Without a network, no payment can begin.
void ShopOpenPayment::Note(const ShopPackage& package) {
    const Ptr<const HardCurrencyPackage> priced = As<HardCurrencyPackage>(package);
    if (!priced || priced->IsFree() || !ServiceLocator::Find<Device>().IsOnline()) return;
    if (!IsOfAShop(*priced)) return OfOffers().Add(*priced);
    // A SKU not yet in the list starts a new payment and may be asked about again. If it is listed
    // already, as when the player buys it again after the question, it stays in the asked set and
    // the question does not return in this run.
    if (!OfShops().Has(*priced)) asked.erase(priced->sku);
    OfShops().Add(*priced);
}

void ShopOpenPayment::Forget(const HardCurrencyPackage& package) {
    for (const OpenPayments& payments : {OfShops(), OfOffers()})
        if (payments.Has(package)) payments.Remove(package);
}

bool ShopOpenPayment::IsOpen(const HardCurrencyPackage& package) const {
    return OfShops().Has(package) && !Purchase::IsInPayment(package) && !asked.contains(package.sku);
}

ShopOpenPayment::Payment ShopOpenPayment::Next() const {
    const bool canBuy = ServiceLocator::Find<Device>().IsOnline() && PurchasePossibilityChecker::IsPurchasePossible();
    if (OfShops().Get().empty() || !canBuy) return {};
    const BrisquelShopCenter& shop = ServiceLocator::Find<BrisquelShopCenter>();
    for (const auto& bundle : shop.PackagesIn<ShopBundlePackage>(ShopCategories::Bundles))
        if (IsOpen(*bundle)) return {bundle, BuyAgainIn<Popup_Shop>(bundle)};
    for (const auto& coins : shop.PackagesIn<ShopCoinPackage>(ShopCategories::Coins))
        if (IsOpen(*coins)) return {coins, BuyAgainIn<Popup_Shop>(coins)};
    for (const auto& keys : shop.PackagesIn<KeyShopPackage>(ShopCategories::Keys))
        if (IsOpen(*keys)) return {keys, BuyAgainIn<Popup_KeyShop>(keys)};
    // The piggy bank comes last and needs its manager and the first goal; its package may also be
    // null.
    if (!ServiceLocator::Has<PiggyBankManager>() || !Bank().IsFirstGoalReached()) return {};
    const std::shared_ptr<PiggyBankPackage> savings = Bank().GetCurrentPackage();
    if (!savings || !IsOpen(*savings)) return {};
    ShopPopupCreator& shops = ServiceLocator::Find<ShopPopupCreator>();
    const auto openBank = [&shops] {
        Popup_PiggyBank::TryPiggyBankShop({shops, [](Popup_PiggyBank& popup) { popup.OnPurchaseButtonClick(); }});
    };
    return {savings, {shops, openBank}};
}

void ShopOpenPayment::Ask(MenuTurn turn) {
    const Payment payment = Next();
    turn.End();
    if (!payment.package) return TellAboutOffers();
    // Noted before the answer, so that IsOpen is false for this SKU even while the box is
    // unanswered.
    asked.insert(payment.package->sku);
    const auto answer = [payment](bool hasPaid) {
        if (hasPaid) return payment.buyAgain();
        Forget(*payment.package);
    };
    Popup_ConfirmBox::Ask(Localized("Message/Shop/OpenPayment", NameOf(payment.package)), {*this, answer});
}

bool ShopOpenPayment::IsOfferOpen() const { return wasOfferInterrupted && !OfOffers().Get().empty(); }

void ShopOpenPayment::TellAboutOffers() {
    // Cleared before the box opens, so offers do not make the task due again in this run, whatever
    // becomes of the message.
    wasOfferInterrupted = false;
    const auto forget = [] { OfOffers().Set(""); };
    Popup_ConfirmBox::Tell(Localized("Message/Shop/OtherOpenPayment"), {*this, forget});
}
