#pragma once

#include "economy/shop/PurchaseHandler.h"

namespace ShopPurchaseFailureMessageUtility {

// Tells the player why there was no purchase, if there is anything to tell.
void HandlePurchaseFailureMessage(const PurchaseFailureResult& result);
// Whether the store itself has just refused the payment. After any other failure the player may have paid.
bool HasStoreRefused(const PurchaseFailureResult& result);

}  // namespace ShopPurchaseFailureMessageUtility
