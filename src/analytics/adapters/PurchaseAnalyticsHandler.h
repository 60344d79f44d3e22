/*
 * Connects to the shop's two purchase signals as soon as it is created, and passes each result to
 * its own method.
 */
#pragma once

#include "economy/shop/BrisquelShopCenter.h"

// Reports purchases for money, whether they succeed or fail.
class PurchaseAnalyticsHandler : public Living {
    void OnSucceeded(const ShopPackage& bought, const PurchaseSuccessResult& result);
    void OnFailed(const ShopPackage& wanted, const PurchaseFailureResult& result);

    // Must stay above the connections: members are initialized in the order of their declaration,
    // and both connections use this reference.
    BrisquelShopCenter& shop = ServiceLocator::Find<BrisquelShopCenter>();
    Connection succeeded = shop.OnPurchaseSucceeded.Connect(
        *this, [this](const ShopPackage& bought, const PurchaseSuccessResult& result) { OnSucceeded(bought, result); });
    Connection failed = shop.OnPurchaseFailed.Connect(
        *this, [this](const ShopPackage& wanted, const PurchaseFailureResult& result) { OnFailed(wanted, result); });
};
