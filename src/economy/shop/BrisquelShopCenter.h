#pragma once

#include <set>

#include "economy/shop/BasicShopCenter.h"
#include "economy/shop/HardCurrencyPackage.h"
#include "economy/shop/IMarketManager.h"

class HardCurrencyPackagePurchaseHandler;

// The game's shop centre. It sells packages for money and knows what they cost.
class BrisquelShopCenter : public BasicShopCenter {
  public:
    explicit BrisquelShopCenter(IMarketManager& marketManager);
    ~BrisquelShopCenter() override;

    // Fills in the packages' prices. The store is asked once for everything that was ever on sale. A package that it
    // does not know stays without a price.
    void QueryPrices(Delegate<> onSuccess, Delegate<> onFailure);
    void TrySetPrice(HardCurrencyPackage& package) const;
    // Whether the store has yet to answer. Meanwhile a second tap must not buy the package twice.
    bool IsInPayment(const HardCurrencyPackage& package) const;

  protected:
    void OnPackageAdded(std::string_view category, const std::shared_ptr<ShopPackage>& package) override;
    void OnPackageRemoved(std::string_view category, const std::shared_ptr<ShopPackage>& package) override;
    void OnPackageGranted(ShopPackage& package) override;
    void Grant(ShopPackage& package, const Delegate<>& giveToo) override;

  private:
    void ApplyPrices();

    IMarketManager& market;
    std::unique_ptr<HardCurrencyPackagePurchaseHandler> handler;
    std::vector<std::shared_ptr<HardCurrencyPackage>> hardCurrencyPackages;  // those on sale that are not free
    std::set<std::string> allSkus;                                           // of everything that was ever on sale
    IMarketManager::Prices cachedPrices;
};
