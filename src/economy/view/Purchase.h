#pragma once

#include <functional>
#include <optional>
#include <string_view>
#include <vector>

#include "economy/SelectableReward.h"
#include "economy/shop/OpenPayments.h"
#include "economy/shop/PurchaseEvents.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/Delegate.h"

// A package, and everything else that its payment brings, written together. Name only what there is:
//
//     Purchase::Buy({.package = package, .values = {stored.isBought.To(true)}, .page = "JourneyOffer"}, onGiven);
struct Order {
    std::shared_ptr<HardCurrencyPackage> package;
    std::vector<SelectableReward> rewards = {};
    std::vector<StoredValue> values = {};  // the new values ("step = 2"), never a change ("one more step")
    // The same for numbers that only grow. A game that is restored during the payment may be further already.
    std::vector<StoredValue> progress = {};
    std::string page = {};   // where in the game it is bought, as analytics calls it
    ResourcePort from = {};  // where its contents are said to come from; by default the open screen
    // Lists the package until the store has answered for it. If the game is closed before that, the package has to stay
    // on sale: buying it again brings what was already paid for.
    std::optional<OpenPayments> inPayment = {};
    // Whether the seller asks the player about a payment that was interrupted. It then stays open until he says that he
    // has not paid, or has the package, even if the store fails once more.
    bool isAskedAbout = false;
};

// The main shop is about to sell something, or the player is asked whether he has paid for it. Rewards that a listener
// adds to the order are also shown to the player.
struct ShopOrderEvent : GameEvent {
    explicit ShopOrderEvent(Order& order) : order(order) {}

    Order& order;
};

namespace Purchase {

// Sells something for coins. The price and what `give` gives are written together. Returns false if the player has too
// few coins: he is told so and led to the shop, which calls `onShopped` after each purchase there. `page` tells where
// he comes from.
bool Pay(int price, std::string_view reason, const std::function<void()>& give, std::string_view page,
         Delegate<> onShopped);
void TellOfMissingCoins(std::string_view page, Delegate<> onShopped = {});  // for code that takes the price itself

bool IsInPayment(const HardCurrencyPackage& package);

// Sells something for money. The player has it by the time `onGiven` is called. If the purchase fails, he is told why
// before `onFailed` is called. While a package is being paid for, it cannot be bought again. Nothing is sold while the
// device cannot store it.
//
// Either call may come much later: the popup that sold the package may be closed by then, or open again, and its live
// event may be over. So whatever the player has to see in any case belongs to the shop centre, and looks for what is
// open:
//
//     Purchase::Buy(order, {ServiceLocator::Find<BrisquelShopCenter>(), show});
void Buy(const Order& order, Delegate<> onGiven, Delegate<> onFailed = {});

}  // namespace Purchase
