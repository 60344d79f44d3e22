#pragma once

#include <concepts>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "economy/shop/PurchaseHandler.h"
#include "economy/shop/ShopLogTag.h"
#include "foundation/base/ServiceLocator.h"
#include "kit/Signal.h"

// The listeners to a purchase. If one of them fails, the others are still called.
template <class... Args>
class PurchaseNotice {
  public:
    template <std::derived_from<Living> Owner, class Function>
    [[nodiscard]] Connection Connect(Owner& owner, Function function) {
        const Delegate<Args...> listener(owner, std::move(function));
        return listeners.Connect(
            owner, [listener](Args... args) { Shop::Try("calling a listener", [&] { listener(args...); }); });
    }
    void Raise(Args... args) const { listeners.Raise(args...); }

  private:
    Signal<Args...> listeners;
};

// What is on sale, by category, and the one way to buy it.
class BasicShopCenter : public virtual Service {
  public:
    // --- On sale
    void AddPackage(std::string_view category, std::shared_ptr<ShopPackage> package);
    void RemovePackagesIn(std::string_view category);
    template <std::derived_from<ShopPackage> T>
    void ReplacePackages(std::string_view category, const std::vector<std::shared_ptr<T>>& packages) {
        RemovePackagesIn(category);
        for (const std::shared_ptr<T>& package : packages) AddPackage(category, package);
    }
    // The packages that are a T, in the order in which they were added.
    template <class T = ShopPackage>
    std::vector<std::shared_ptr<T>> PackagesIn(std::string_view category) const;

    // --- Buying
    // If several handlers fit a package, the one that was assigned first takes it.
    template <std::derived_from<ShopPackage> T>
    void AssignPurchaseHandler(PurchaseHandler& handler) {
        purchaseHandlings.push_back({[](const ShopPackage& package) { return bool(As<T>(package)); }, handler});
    }
    // Once the package is paid for, the player gets it before any listener is called. What `giveToo` gives and stores
    // is written together with it.
    void Purchase(std::shared_ptr<ShopPackage> package, Delegate<const PurchaseSuccessResult&> onSuccess,
                  Delegate<const PurchaseFailureResult&> onFailure, Delegate<> giveToo = {});

    PurchaseNotice<ShopPackage&> OnPurchaseStarted;
    PurchaseNotice<ShopPackage&> OnPurchaseGranted;  // during its write: what listeners store is written with it
    PurchaseNotice<ShopPackage&, const PurchaseSuccessResult&> OnPurchaseSucceeded;
    PurchaseNotice<ShopPackage&, const PurchaseFailureResult&> OnPurchaseFailed;

  protected:
    virtual void OnPackageAdded(std::string_view category, const std::shared_ptr<ShopPackage>& package) {}
    virtual void OnPackageRemoved(std::string_view category, const std::shared_ptr<ShopPackage>& package) {}
    virtual void OnPackageGranted(ShopPackage& package) {}  // during the same write
    // Gives the package and all that comes with it, as one write.
    virtual void Grant(ShopPackage& package, const Delegate<>& giveToo);

  private:
    struct PurchaseHandling {
        bool (*accepts)(const ShopPackage& package);
        Ref<PurchaseHandler> handler;
    };
    void GiveContents(ShopPackage& package, const Delegate<>& giveToo);

    std::map<std::string, std::vector<std::shared_ptr<ShopPackage>>, std::less<>> categoryPackages;
    std::vector<PurchaseHandling> purchaseHandlings;
};

template <class T>
std::vector<std::shared_ptr<T>> BasicShopCenter::PackagesIn(std::string_view category) const {
    std::vector<std::shared_ptr<T>> found;
    const auto packages = categoryPackages.find(category);
    if (packages == categoryPackages.end()) return found;
    for (const std::shared_ptr<ShopPackage>& package : packages->second)
        if (const Ptr<T> match = As<T>(*package)) found.emplace_back(package, match.Get());
    return found;
}
