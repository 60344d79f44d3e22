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

    // Fills in what packages cost. The prices of all that was ever on sale are asked for once; what the store does not
    // know stays without one.
    void QueryPrices(Delegate<> onSuccess, Delegate<> onFailure);
    void TrySetPrice(HardCurrencyPackage& package) const;
    // The store has not answered yet: a second tap must not buy a second one.
    bool IsInPayment(const HardCurrencyPackage& package) const;

  protected:
    void OnPackageAdded(std::string_view category, const std::shared_ptr<ShopPackage>& package) override;
    void OnPackageRemoved(std::string_view category, const std::shared_ptr<ShopPackage>& package) override;
    void OnPackageGranted(ShopPackage& package) override;

  private:
    void ApplyPrices();

    IMarketManager& market;
    std::unique_ptr<HardCurrencyPackagePurchaseHandler> handler;
    std::vector<std::shared_ptr<HardCurrencyPackage>> hardCurrencyPackages;  // those on sale that are not free
    std::set<std::string> allSkus;                                           // of all that ever were
    IMarketManager::Prices cachedPrices;
};
