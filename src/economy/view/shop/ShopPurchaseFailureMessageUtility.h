#pragma once

#include "economy/shop/PurchaseHandler.h"

namespace ShopPurchaseFailureMessageUtility {

// Tells the player why there was no purchase, if there is anything to tell.
void HandlePurchaseFailureMessage(const PurchaseFailureResult& result);

}  // namespace ShopPurchaseFailureMessageUtility
