#pragma once

#include "economy/shop/ShopPackages.h"
#include "foundation/base/EventManager.h"

// The player has paid for a package and received it. Free packages do not raise it.
struct HardCurrencyPackagePurchaseSuccessEvent : GameEvent {
    explicit HardCurrencyPackagePurchaseSuccessEvent(const HardCurrencyPackage& package) : Package(package) {}

    const HardCurrencyPackage& Package;
};
struct PurchaseSuccessEvent : GameEvent {};  // follows the event above
