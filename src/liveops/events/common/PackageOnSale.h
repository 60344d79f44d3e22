#pragma once

#include <memory>
#include <string>

#include "economy/shop/BrisquelShopCenter.h"

// What an event sells for money: the shop has it in a category of its own, and asks the store for its price, for as
// long as the event plays.
template <std::derived_from<HardCurrencyPackage> Package>
class PackageOnSale {
  public:
    PackageOnSale(std::string category, const Package& package)
        : shop(ServiceLocator::Find<BrisquelShopCenter>()),
          category(std::move(category)),
          package(std::make_shared<Package>(package)) {
        shop->ReplacePackages<Package>(this->category, {this->package});
        shop->QueryPrices({}, {});
    }
    ~PackageOnSale() {
        if (shop) shop->RemovePackagesIn(category);
    }
    PackageOnSale(const PackageOnSale&) = delete;

    const Package& operator*() const { return *package; }
    const Package* operator->() const { return package.get(); }
    const std::shared_ptr<Package>& Get() const { return package; }

  private:
    Ref<BrisquelShopCenter> shop;
    std::string category;
    std::shared_ptr<Package> package;
};
