#pragma once

#include "economy/Reward.h"
#include "economy/shop/ShopPackages.h"
#include "foundation/base/EventManager.h"
#include "kit/Signal.h"

// A package was paid for and is the player's. Free ones are not told of.
struct HardCurrencyPackagePurchaseSuccessEvent : GameEvent {
    explicit HardCurrencyPackagePurchaseSuccessEvent(const HardCurrencyPackage& package) : Package(package) {}

    const HardCurrencyPackage& Package;
};
struct PurchaseSuccessEvent : GameEvent {};  // follows it

// Each shop tells when one of its purchases begins and when it has ended, whatever came of it: what the player gets in
// between comes from the package.
struct PurchaseResultGivingEvent : GameEvent {
    explicit PurchaseResultGivingEvent(const HardCurrencyPackage& package) : package(package) {}

    const HardCurrencyPackage& package;
};
struct ShopPurchaseResultGivingStartedEvent : PurchaseResultGivingEvent {
    using PurchaseResultGivingEvent::PurchaseResultGivingEvent;
};
struct ShopPurchaseResultGivingFinishedEvent : PurchaseResultGivingEvent {
    using PurchaseResultGivingEvent::PurchaseResultGivingEvent;
};
struct KeyShopPurchaseResultGivingStartedEvent : PurchaseResultGivingEvent {
    using PurchaseResultGivingEvent::PurchaseResultGivingEvent;
};
struct KeyShopPurchaseResultGivingFinishedEvent : PurchaseResultGivingEvent {
    using PurchaseResultGivingEvent::PurchaseResultGivingEvent;
};
struct PiggyBankPurchaseResultGivingStartedEvent : PurchaseResultGivingEvent {
    using PurchaseResultGivingEvent::PurchaseResultGivingEvent;
};
struct PiggyBankPurchaseResultGivingFinishedEvent : PurchaseResultGivingEvent {
    using PurchaseResultGivingEvent::PurchaseResultGivingEvent;
};

// The main shop has sold something and is about to show it. Whoever adds to the package replaces what is shown, gives
// the rest itself, and may wait for the end of the showing.
struct ShopPurchaseSuccessEvent : GameEvent {
    ShopPurchaseSuccessEvent(const HardCurrencyPackage& package, RewardList& rewards, Signal<>& onClaimCompleted)
        : package(package), rewards(rewards), onClaimCompleted(onClaimCompleted) {}

    const HardCurrencyPackage& package;
    RewardList& rewards;
    Signal<>& onClaimCompleted;
};
