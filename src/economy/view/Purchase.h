#pragma once

#include <functional>
#include <optional>
#include <string_view>
#include <vector>

#include "economy/SelectableReward.h"
#include "economy/shop/PurchaseEvents.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/Delegate.h"

// A package, and what else its payment brings about, all as one. Name what there is:
//
//     Purchase::Buy({.package = package, .values = {stored.isBought.To(true)}, .page = "JourneyOffer"}, onGiven);
struct Order {
    std::shared_ptr<HardCurrencyPackage> package;
    std::vector<SelectableReward> rewards = {};
    std::vector<StoredValue> values = {};  // what is so from then on ("step = 2"), never how it changes
    std::string page = {};                 // where in the game it is bought; as those who measure the game call it
    ResourcePort from = {};                // where what it gives comes from; none: the screen that is open
    // Where the package's SKU stands until the store has answered. When the game ends before, it stays: what was paid
    // for comes when it is bought again, so it has to be for sale.
    std::optional<PersistentString> inPayment = {};
};

// The main shop is about to sell something. Who adds to the order adds to what is shown, too.
struct ShopOrderEvent : GameEvent {
    explicit ShopOrderEvent(Order& order) : order(order) {}

    Order& order;
};

namespace Purchase {

// For coins. The price and what `give` gives are one write. False when there are too few coins: then the player is told
// so and led to the shop, which calls back after each purchase there; the page is where he comes from.
bool Pay(int price, std::string_view reason, const std::function<void()>& give, std::string_view page,
         Delegate<> onShopped);
void TellOfMissingCoins(std::string_view page, Delegate<> onShopped = {});  // where something else takes the price

bool IsInPayment(const HardCurrencyPackage& package);

// For money. It is the player's when `onGiven` comes. When nothing comes of it, the player is told why, and then
// `onFailed` comes. While a package is being paid for, nothing begins to buy it again. Nothing is sold to whom it could
// not be kept for.
//
// Either may come much later: the popup that sold it may be closed by then, or open anew, and its live event over. So
// what the player is to see all the same belongs to the shop centre, and looks for what is open:
//
//     Purchase::Buy(order, {ServiceLocator::Find<BrisquelShopCenter>(), show});
void Buy(const Order& order, Delegate<> onGiven, Delegate<> onFailed = {});

}  // namespace Purchase
