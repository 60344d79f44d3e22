#pragma once

#include <map>
#include <string>
#include <vector>

#include "economy/shop/PurchaseHandler.h"
#include "foundation/base/Money.h"
#include "foundation/base/ServiceLocator.h"

// The store of the device, where players pay. It may answer late or never; only its first answer counts.
class IMarketManager : public virtual Service {
  public:
    using Prices = std::map<std::string, Money>;  // by SKU; without those that the store does not know

    virtual std::string GetMarketName() const = 0;
    // Whether the game asks PurchasePossibilityChecker before it offers anything.
    virtual bool ShouldCheckPurchasePossibility() const = 0;

    virtual void QueryPrices(const std::vector<std::string>& skus, Delegate<const Prices&> onSuccess,
                             Delegate<> onFailure) = 0;
    // If the game ended after the payment but before the package was handed over, the next call for the same SKU brings
    // it without a second payment.
    virtual void Buy(const std::string& sku, Delegate<const PurchaseSuccessResult&> onSuccess,
                     Delegate<const PurchaseFailureResult&> onFailure) = 0;
};

// Lets only the first answer to a question through. All copies share this state:
//
//     Ask([first = FirstAnswer()] { if (first.Take()) … });
class FirstAnswer {
  public:
    bool Take() const { return !std::exchange(*isTaken, true); }

  private:
    std::shared_ptr<bool> isTaken = std::make_shared<bool>(false);
};
