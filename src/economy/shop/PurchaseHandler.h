#pragma once

#include <memory>
#include <string>

#include "analytics/ResourcePlace.h"
#include "kit/Delegate.h"

// Something to buy. Code that shows or buys a package shares its ownership, as the list that it came from may be
// replaced meanwhile.
class ShopPackage {
  public:
    ShopPackage() = default;
    ShopPackage(const ShopPackage&) = default;
    ShopPackage(ShopPackage&&) = default;
    ShopPackage& operator=(const ShopPackage&) = default;
    ShopPackage& operator=(ShopPackage&&) = default;
    virtual ~ShopPackage() = default;
    virtual void Apply() = 0;  // gives the player what is in it

    // For analytics, set when the player buys the package.
    std::string page;   // where in the game he bought it, such as "map"
    ResourcePort from;  // where its contents are said to come from
};

struct PurchaseSuccessResult {
    std::string token;  // by which the store knows the purchase
};

enum class PurchaseFailureState {
    PurchaseFailed = 0,
    ConsumeFailed = 1,
    PurchaseFailedWithMoneyReturnPromise = 2,
    SdkFailedAndCanUseFallBackMarket = 3,
};
struct PurchaseFailureResult {
    PurchaseFailureState purchaseState = PurchaseFailureState::PurchaseFailed;
};

// Takes the payment for packages of one kind.
class PurchaseHandler : public virtual Living {
  public:
    // Calls one of the two delegates, once, now or later.
    virtual void Purchase(const std::shared_ptr<ShopPackage>& package, Delegate<const PurchaseSuccessResult&> onSuccess,
                          Delegate<const PurchaseFailureResult&> onFailure) = 0;
};
