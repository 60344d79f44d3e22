#include "economy/shop/BrisquelShopCenter.h"

#include <algorithm>

#include "economy/GameProfiler.h"
#include "economy/shop/PaymentKeeper.h"
#include "economy/shop/PurchaseEvents.h"

// Lets the player pay in the device's store. A free package is given at once.
class HardCurrencyPackagePurchaseHandler : public PurchaseHandler {
  public:
    explicit HardCurrencyPackagePurchaseHandler(IMarketManager& market) : market(market) {}

    void Purchase(const std::shared_ptr<ShopPackage>& shopPackage, Delegate<const PurchaseSuccessResult&> onSuccess,
                  Delegate<const PurchaseFailureResult&> onFailure) override {
        const Ptr<HardCurrencyPackage> package = As<HardCurrencyPackage>(*shopPackage);
        if (package->IsFree()) return onSuccess({"FreeItemToken"});
        const FirstAnswer first;
        skusInPayment.insert(package->sku);
        market.Buy(package->sku,
                   {*this,
                    [this, shopPackage, package, first, onSuccess](const PurchaseSuccessResult& result) {
                        if (!first.Take()) return;
                        skusInPayment.erase(package->sku);
                        onSuccess(result);
                        EventManager& events = Events();
                        events.Propagate(HardCurrencyPackagePurchaseSuccessEvent(*package), this);
                        events.Propagate(PurchaseSuccessEvent());
                    }},
                   {*this, [this, package, shopPackage, first, onFailure](const PurchaseFailureResult& result) {
                        if (!first.Take()) return;
                        skusInPayment.erase(package->sku);
                        onFailure(result);
                    }});
    }
    bool IsInPayment(const std::string& sku) const { return skusInPayment.contains(sku); }

  private:
    IMarketManager& market;
    std::set<std::string> skusInPayment;
};

BrisquelShopCenter::BrisquelShopCenter(IMarketManager& marketManager)
    : market(marketManager), handler(std::make_unique<HardCurrencyPackagePurchaseHandler>(marketManager)) {
    AssignPurchaseHandler<HardCurrencyPackage>(*handler);
}

BrisquelShopCenter::~BrisquelShopCenter() = default;

void BrisquelShopCenter::OnPackageAdded(std::string_view, const std::shared_ptr<ShopPackage>& package) {
    const Ptr<HardCurrencyPackage> priced = As<HardCurrencyPackage>(*package);
    if (!priced || priced->IsFree()) return;
    hardCurrencyPackages.emplace_back(package, priced.Get());
    allSkus.insert(priced->sku);
    if (const std::string& former = priced->discountInfo.beforeDiscountSku; !former.empty()) allSkus.insert(former);
    TrySetPrice(*priced);
}

void BrisquelShopCenter::OnPackageRemoved(std::string_view, const std::shared_ptr<ShopPackage>& package) {
    const auto found = std::ranges::find(hardCurrencyPackages, As<HardCurrencyPackage>(*package).Get(),
                                         [](const auto& tracked) { return tracked.get(); });
    if (found != hardCurrencyPackages.end()) hardCurrencyPackages.erase(found);
}

void BrisquelShopCenter::OnPackageGranted(ShopPackage& package) {
    const Ptr<HardCurrencyPackage> priced = As<HardCurrencyPackage>(package);
    if (priced && !priced->IsFree()) Profile().TrackPurchase(priced->price);
}

void BrisquelShopCenter::Grant(ShopPackage& package, const Delegate<>& giveToo) {
    const auto grant = [&] { BasicShopCenter::Grant(package, giveToo); };
    const Ptr<HardCurrencyPackage> priced = As<HardCurrencyPackage>(package);
    if (priced && !priced->IsFree() && ServiceLocator::Has<PaymentKeeper>())
        ServiceLocator::Find<PaymentKeeper>().Keep(grant);
    else
        grant();
}

void BrisquelShopCenter::TrySetPrice(HardCurrencyPackage& package) const {
    DiscountInfo& discount = package.discountInfo;
    if (const auto found = cachedPrices.find(package.sku); found != cachedPrices.end()) package.price = found->second;
    if (const auto found = cachedPrices.find(discount.beforeDiscountSku); found != cachedPrices.end())
        discount.beforeDiscountPrice = found->second;
}

bool BrisquelShopCenter::IsInPayment(const HardCurrencyPackage& package) const {
    return handler->IsInPayment(package.sku);
}

void BrisquelShopCenter::ApplyPrices() {
    for (const std::shared_ptr<HardCurrencyPackage>& package : hardCurrencyPackages) TrySetPrice(*package);
}

void BrisquelShopCenter::QueryPrices(Delegate<> onSuccess, Delegate<> onFailure) {
    std::vector<std::string> unknown;
    std::ranges::copy_if(allSkus, std::back_inserter(unknown),
                         [this](const std::string& sku) { return !cachedPrices.contains(sku); });
    if (unknown.empty()) {
        ApplyPrices();
        return onSuccess();
    }
    const FirstAnswer first;
    market.QueryPrices(
        unknown,
        {*this,
         [this, first, onSuccess](const IMarketManager::Prices& prices) {
             if (!first.Take()) return;
             for (const auto& [sku, price] : prices) cachedPrices.insert_or_assign(sku, price);
             ApplyPrices();
             onSuccess();
         }},
        {*this, [this, first, onFailure] {
             if (!first.Take()) return;
             onFailure();
             DebugPro::LogWarning<ShopLogTag>("Price Query Failed, Market is: " + market.GetMarketName());
         }});
}
