#pragma once

#include <memory>
#include <string>

#include "kit/Delegate.h"
#include "kit/EnumNames.h"

// Something to buy. Whoever shows or buys it holds a share of it, as the list that it came from may be replaced
// meanwhile.
class ShopPackage {
  public:
    virtual ~ShopPackage() = default;
    virtual void Apply() = 0;  // gives the player what is in it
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
constexpr auto NamesOf(PurchaseFailureState) {
    using enum PurchaseFailureState;
    return std::to_array<EnumName<PurchaseFailureState>>(
        {{PurchaseFailed, "PurchaseFailed"},
         {ConsumeFailed, "ConsumeFailed"},
         {PurchaseFailedWithMoneyReturnPromise, "PurchaseFailedWithMoneyReturnPromise"},
         {SdkFailedAndCanUseFallBackMarket, "SdkFailedAndCanUseFallBackMarket"}});
}
struct PurchaseFailureResult {
    PurchaseFailureState purchaseState = PurchaseFailureState::PurchaseFailed;
};

// Has the player pay for packages of one kind.
class PurchaseHandler : public virtual Living {
  public:
    // Answers by one of the two, once, now or later.
    virtual void Purchase(const std::shared_ptr<ShopPackage>& package, Delegate<const PurchaseSuccessResult&> onSuccess,
                          Delegate<const PurchaseFailureResult&> onFailure) = 0;
};
