#pragma once

#include <concepts>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "economy/shop/PurchaseHandler.h"
#include "economy/shop/ShopLogTag.h"
#include "foundation/base/ServiceLocator.h"
#include "kit/Signal.h"

// Those who hear of every purchase. One that fails keeps nobody else from hearing it.
template <class... Args>
class PurchaseNotice {
  public:
    template <std::derived_from<Living> Owner, class Function>
    [[nodiscard]] Connection Connect(Owner& owner, Function function) {
        const Delegate<Args...> listener(owner, std::move(function));
        return listeners.Connect(owner,
                                 [listener](Args... args) { Shop::Try("A listener", [&] { listener(args...); }); });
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
    // Those that are a T, in the order in which they came.
    template <class T = ShopPackage>
    std::vector<std::shared_ptr<T>> PackagesIn(std::string_view category) const;

    // --- Buying
    // Of several that fit a package, the handler that was assigned first takes it.
    template <std::derived_from<ShopPackage> T>
    void AssignPurchaseHandler(PurchaseHandler& handler) {
        purchaseHandlings.push_back({[](const ShopPackage& package) { return bool(As<T>(package)); }, handler});
    }
    // Once it is paid, the package is the player's before anybody hears of it. What `giveToo` gives and stores is one
    // write with it.
    void Purchase(std::shared_ptr<ShopPackage> package, Delegate<const PurchaseSuccessResult&> onSuccess,
                  Delegate<const PurchaseFailureResult&> onFailure, Delegate<> giveToo = {});

    // What is bought from now on is given once more, with all that it brings, to a game that takes this one's place.
    void RememberPurchases() { remembered.emplace(); }
    void GiveRememberedAgain();
    void ForgetPurchases() { remembered.reset(); }

    PurchaseNotice<ShopPackage&> OnPurchaseStarted;
    PurchaseNotice<ShopPackage&> OnPurchaseGranted;  // within its write: what listeners store is one with it
    PurchaseNotice<ShopPackage&, const PurchaseSuccessResult&> OnPurchaseSucceeded;
    PurchaseNotice<ShopPackage&, const PurchaseFailureResult&> OnPurchaseFailed;

  protected:
    virtual void OnPackageAdded(std::string_view category, const std::shared_ptr<ShopPackage>& package) {}
    virtual void OnPackageRemoved(std::string_view category, const std::shared_ptr<ShopPackage>& package) {}
    virtual void OnPackageGranted(ShopPackage& package) {}  // within the same write

  private:
    struct PurchaseHandling {
        bool (*isAppliedTo)(const ShopPackage& package);
        Ref<PurchaseHandler> handler;
    };
    void Grant(ShopPackage& package, const Delegate<>& giveToo);
    void Give(ShopPackage& package, const Delegate<>& giveToo);

    std::map<std::string, std::vector<std::shared_ptr<ShopPackage>>, std::less<>> categoryPackages;
    std::vector<PurchaseHandling> purchaseHandlings;
    std::optional<std::vector<Delegate<>>> remembered;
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
