/*
 * Looks up the store that the settings name among the registered types and makes an instance of
 * it. If that yields nothing, the name is logged and the caller gets a store that refuses
 * everything, so the result is never null.
 */
#include "economy/shop/Market.h"

#include <fmt/format.h>

#include "economy/shop/ShopLogTag.h"
#include "foundation/base/Authored.h"
#include "kit/ValueType.h"

namespace {

struct MarketSettings {
    void Describe(Fields& field) { field("market", market); }

    std::string market;
};

const Named<SettingsConfigurer<MarketSettings>, AuthoredConfiguration> named("MarketConfigurer");

// Both requests fail within the call itself, so a caller has its answer before QueryPrices or Buy
// returns.
class ClosedMarket : public IMarketManager {
  public:
    std::string GetMarketName() const override { return "none"; }
    bool ShouldCheckPurchasePossibility() const override { return false; }
    void QueryPrices(const std::vector<std::string>&, Delegate<const Prices&>, Delegate<> onFailure) override {
        onFailure();
    }
    void Buy(const std::string&, Delegate<const PurchaseSuccessResult&>,
             Delegate<const PurchaseFailureResult&> onFailure) override {
        onFailure({PurchaseFailureState::PurchaseFailed});
    }
};

}  // namespace

std::unique_ptr<IMarketManager> OpenMarket() {
    const std::string name = Authored<MarketSettings>().market;
    const Type* type = Types::All().Find(name);
    std::unique_ptr<IMarketManager> market = type ? type->Make<IMarketManager>() : nullptr;
    if (market) return market;
    DebugPro::LogError<ShopLogTag>(fmt::format("This build has no store called \"{}\"", name));
    return std::make_unique<ClosedMarket>();
}
