#pragma once

#include "economy/shop/ShopPackages.h"
#include "foundation/base/EventManager.h"

// A package was paid for and is the player's. Free ones are not told of.
struct HardCurrencyPackagePurchaseSuccessEvent : GameEvent {
    explicit HardCurrencyPackagePurchaseSuccessEvent(const HardCurrencyPackage& package) : Package(package) {}

    const HardCurrencyPackage& Package;
};
struct PurchaseSuccessEvent : GameEvent {};  // follows it
