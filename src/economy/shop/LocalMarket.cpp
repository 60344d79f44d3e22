// The store for desktops, which charges nothing. Phones must not have it.
#ifndef __ANDROID__

#include <algorithm>

#include "economy/MoneyData.h"
#include "economy/shop/IMarketManager.h"
#include "foundation/base/AssetReader.h"
#include "foundation/base/Guid.h"
#include "foundation/base/TimeScheduler.h"
#include "kit/ValueType.h"

namespace {

// What a feature sells, by SKU. Each has a file of its own in assets/market/.
struct LocalPrices {
    void Describe(Fields& field) { field("prices", prices); }

    std::map<std::string, MoneyData> prices;
};

class LocalMarket : public IMarketManager {
  public:
    std::string GetMarketName() const override { return "LocalMarket"; }
    bool ShouldCheckPurchasePossibility() const override { return false; }

    void QueryPrices(const std::vector<std::string>& skus, Delegate<const Prices&> onSuccess, Delegate<>) override {
        Answer([skus, onSuccess] {
            Prices known;
            for (const std::string& path : ServiceLocator::Find<AssetReader>().List("market"))
                if (const auto authored = Load<LocalPrices>(path))
                    for (const auto& [sku, price] : authored->prices) known.emplace(sku, price.ToMoney());
            std::erase_if(known, [&](const auto& price) { return std::ranges::find(skus, price.first) == skus.end(); });
            onSuccess(known);
        });
    }
    void Buy(const std::string&, Delegate<const PurchaseSuccessResult&> onSuccess,
             Delegate<const PurchaseFailureResult&>) override {
        Answer([onSuccess] { onSuccess({NewGuid()}); });
    }

  private:
    // Answers after a moment, as a real store does.
    template <class Answering>
    void Answer(Answering answer) {
        ServiceLocator::Find<TimeScheduler>().Schedule(0.2f, {*this, std::move(answer)});
    }
};

const Named<LocalMarket, IMarketManager> named("LocalMarket");

}  // namespace

#endif
