#pragma once

#include <algorithm>
#include <memory>
#include <string>
#include <vector>

#include "economy/shop/BrisquelShopCenter.h"
#include "economy/shop/OpenPayments.h"
#include "liveops/core/BrisquelEventMetaData.h"

// If the game was closed during a payment, the player may have paid. The store hands the package over when he buys it
// again, so it stays for sale until the server closes the event. Without `package`, this asks about all packages of the
// event.
inline bool MayBePaid(const BrisquelEventMetaData& data, const OpenPayments& inPayment) {
    return data.stage < EventLifeTimeStage::Terminated && !inPayment.Get().empty();
}
inline bool MayBePaid(const BrisquelEventMetaData& data, const OpenPayments& inPayment,
                      const HardCurrencyPackage& package) {
    return data.stage < EventLifeTimeStage::Terminated && inPayment.Has(package);
}
inline bool StaysForSale(const BrisquelEventMetaData& data, const OpenPayments& inPayment,
                         const HardCurrencyPackage& package) {
    return !data.IsOver() || MayBePaid(data, inPayment, package);
}

// What an event sells for money. As long as this object lives, the shop has the packages in their own category and asks
// the store for their prices.
template <std::derived_from<HardCurrencyPackage> Package>
class PackagesOnSale {
  public:
    PackagesOnSale(std::string category, const std::vector<Package>& offered)
        : shop(ServiceLocator::Find<BrisquelShopCenter>()), category(std::move(category)) {
        for (const Package& package : offered) packages.push_back(std::make_shared<Package>(package));
        shop->ReplacePackages<Package>(this->category, packages);
        shop->QueryPrices({}, {});
    }
    ~PackagesOnSale() {
        if (shop) shop->RemovePackagesIn(category);
    }
    PackagesOnSale(const PackagesOnSale&) = delete;

    const std::vector<std::shared_ptr<Package>>& Get() const { return packages; }
    bool IsAnyInPayment() const {
        return std::ranges::any_of(packages, [this](const auto& package) { return shop->IsInPayment(*package); });
    }

  private:
    Ref<BrisquelShopCenter> shop;
    std::string category;
    std::vector<std::shared_ptr<Package>> packages;
};

template <std::derived_from<HardCurrencyPackage> Package>
class PackageOnSale {
  public:
    PackageOnSale(std::string category, const Package& package) : packages(std::move(category), {package}) {}

    const Package& operator*() const { return *Get(); }
    const Package* operator->() const { return Get().get(); }
    const std::shared_ptr<Package>& Get() const { return packages.Get().front(); }

  private:
    const PackagesOnSale<Package> packages;
};
