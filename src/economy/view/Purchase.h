#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "economy/SelectableReward.h"
#include "economy/shop/PurchaseEvents.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/Delegate.h"

// A package, and what else its payment brings about, all as one.
struct Order {
    Order(std::shared_ptr<HardCurrencyPackage> package, std::vector<SelectableReward> rewards = {},
          std::vector<StoredValue> values = {})
        : package(std::move(package)), rewards(std::move(rewards)), values(std::move(values)) {}
    // A copy of it, which outlives the data that it stands in.
    template <std::derived_from<HardCurrencyPackage> T>
    Order(const T& package, std::vector<SelectableReward> rewards = {}, std::vector<StoredValue> values = {})
        : Order(std::make_shared<T>(package), std::move(rewards), std::move(values)) {}

    std::shared_ptr<HardCurrencyPackage> package;
    std::vector<SelectableReward> rewards;
    std::vector<StoredValue> values;  // what is so from then on ("step = 2"), never how it changes
};

namespace Purchase {

// For coins. The price and what `give` gives are one write. False when there are too few coins: then the player is told
// so and led to the shop, which calls back after each purchase there; the page is where he comes from.
bool Pay(int price, std::string_view reason, const std::function<void()>& give, std::string_view page,
         Delegate<> onShopped);
void TellOfMissingCoins(std::string_view page, Delegate<> onShopped = {});  // where something else takes the price

bool IsInPayment(const HardCurrencyPackage& package);

// For money. It is the player's when `onGiven` comes, which may be much later. When nothing comes of it, the player is
// told why, and then `onFailed` comes. While a package is being paid for, nothing begins to buy it again.
void Buy(const Order& order, Delegate<> onGiven, Delegate<> onFailed = {});

// The same in a shop that has events of its own to tell where things come from.
template <std::derived_from<PurchaseResultGivingEvent> Started, std::derived_from<PurchaseResultGivingEvent> Finished>
void Buy(const Order& order, Delegate<> onGiven, Delegate<> onFailed = {}) {
    if (IsInPayment(*order.package)) return;
    EventManager& events = ServiceLocator::Find<EventManager>();
    events.Propagate(Started(*order.package));
    const auto finishedThen = [&events, package = order.package](const Delegate<>& next) {
        return [&events, package, next] {
            events.Propagate(Finished(*package));
            next();
        };
    };
    Buy(order, {events, finishedThen(onGiven)}, {events, finishedThen(onFailed)});
}

}  // namespace Purchase
