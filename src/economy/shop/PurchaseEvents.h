#pragma once

#include "economy/shop/ShopPackages.h"
#include "foundation/base/EventManager.h"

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
