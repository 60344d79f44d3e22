/*
 * Reports the outcome of purchases from the shop center, leaving out packages that aren't bought
 * for money. One success can send several events, depending on whether it is the player's first
 * and whether a friend invited them.
 */
#include "analytics/adapters/PurchaseAnalyticsHandler.h"

#include "analytics/AnalyticsManager.h"
#include "analytics/ShopEvents.h"
#include "economy/GameProfiler.h"
#include "server/client/UserProfileManager.h"

// The profile has counted this purchase already.
void PurchaseAnalyticsHandler::OnSucceeded(const ShopPackage& bought, const PurchaseSuccessResult& result) {
    const Ptr<const HardCurrencyPackage> package = As<HardCurrencyPackage>(bought);
    // The cast gives null for other kinds of package. Free ones are left out as well, since they
    // bring in no revenue.
    if (!package || package->IsFree()) return;
    const bool isFirst = Profile().PurchaseCount() == 1;
    const bool isReferred = User().ReferredPlayer();
    const auto& [sku, price] = std::tie(package->sku, package->price);
    // The events for a first purchase go out before the general one. An invited player's first
    // purchase sends all four, a later one only the last two.
    if (isFirst) AnalyticsManager::SendEvent(AnalyticsData_Flag_First_Purchase(sku, price));
    if (isFirst && isReferred) AnalyticsManager::SendEvent(AnalyticsData_Referral_FirstPurchase());
    AnalyticsManager::SendEvent(AnalyticsData_Purchase_Success(package->page, sku, price, result.token, isFirst));
    if (isReferred) AnalyticsManager::SendEvent(AnalyticsData_Referral_PurchaseSuccess(sku, price));
}

void PurchaseAnalyticsHandler::OnFailed(const ShopPackage& wanted, const PurchaseFailureResult& result) {
    const Ptr<const HardCurrencyPackage> package = As<HardCurrencyPackage>(wanted);
    // A failure for which the money is promised back isn't reported.
    if (package && result.purchaseState != PurchaseFailureState::PurchaseFailedWithMoneyReturnPromise)
        AnalyticsManager::SendEvent(AnalyticsData_Purchase_Failed(package->page, package->sku));
}
