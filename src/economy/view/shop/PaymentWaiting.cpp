#include "economy/view/shop/PaymentWaiting.h"

#include "economy/shop/BrisquelShopCenter.h"
#include "foundation/base/TimeScheduler.h"

PaymentWaiting::PaymentWaiting() {
    BrisquelShopCenter& shop = ServiceLocator::Find<BrisquelShopCenter>();
    started = shop.OnPurchaseStarted.Connect(*this, [this](ShopPackage& package) { Begin(package); });
    // Ends before the buyer is told, as he may look for what is open.
    paid = shop.OnPurchaseGranted.Connect(*this, [this](ShopPackage& package) { OnAnswered(package); });
    failed = shop.OnPurchaseFailed.Connect(
        *this, [this](ShopPackage& package, const PurchaseFailureResult&) { OnAnswered(package); });
}

void PaymentWaiting::Begin(const ShopPackage& package) {
    constexpr float LongestWait = 20;  // seconds
    const auto priced = As<const HardCurrencyPackage>(package);
    if (!priced || priced->IsFree()) return;
    paying = package;
    waiting.BegingWaiting();
    ServiceLocator::Find<TimeScheduler>().Schedule(LongestWait, {*this, &PaymentWaiting::End});
}

// The answer to an earlier payment may come so late that the player waits for the next one already.
void PaymentWaiting::OnAnswered(const ShopPackage& package) {
    if (paying == package) End();
}

void PaymentWaiting::End() {
    ServiceLocator::Find<TimeScheduler>().UnSchedule(*this);
    waiting.CloseWaiting();
}
