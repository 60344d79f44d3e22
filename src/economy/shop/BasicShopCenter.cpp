#include "economy/shop/BasicShopCenter.h"

#include <algorithm>
#include <utility>

#include "foundation/base/KeyValueStore.h"

void BasicShopCenter::AddPackage(std::string_view category, std::shared_ptr<ShopPackage> package) {
    categoryPackages[std::string(category)].push_back(package);
    OnPackageAdded(category, package);
}

void BasicShopCenter::RemovePackagesIn(std::string_view category) {
    const auto found = categoryPackages.find(category);
    if (found == categoryPackages.end()) return;
    const auto removed = categoryPackages.extract(found);
    for (const std::shared_ptr<ShopPackage>& package : removed.mapped()) OnPackageRemoved(category, package);
}

void BasicShopCenter::Purchase(std::shared_ptr<ShopPackage> package, Delegate<const PurchaseSuccessResult&> onSuccess,
                               Delegate<const PurchaseFailureResult&> onFailure, Delegate<> giveToo) {
    const auto handling = std::ranges::find_if(
        purchaseHandlings, [&](const PurchaseHandling& candidate) { return candidate.accepts(*package); });
    const Ref<PurchaseHandler> handler = handling == purchaseHandlings.end() ? nullptr : handling->handler;
    OnPurchaseStarted.Raise(*package);
    handler->Purchase(package,
                      {*this,
                       [this, package, onSuccess, giveToo](const PurchaseSuccessResult& result) {
                           Grant(*package, giveToo);
                           Shop::Try("telling the buyer", [&] { onSuccess(result); });
                           OnPurchaseSucceeded.Raise(*package, result);
                       }},
                      {*this, [this, package, onFailure](const PurchaseFailureResult& result) {
                           Shop::Try("telling the buyer", [&] { onFailure(result); });
                           OnPurchaseFailed.Raise(*package, result);
                       }});
}

void BasicShopCenter::Grant(ShopPackage& package, const Delegate<>& giveToo) {
    KeyValues().Together([&] {
        GiveContents(package, giveToo);
        OnPurchaseGranted.Raise(package);
    });
}

void BasicShopCenter::GiveContents(ShopPackage& package, const Delegate<>& giveToo) {
    const ResourcePlace from(package.from);
    Shop::Try("giving the package", [&] { package.Apply(); });
    Shop::Try("giving what comes with the package", [&] { giveToo(); });
    Shop::Try("counting the purchase", [&] { OnPackageGranted(package); });
}
