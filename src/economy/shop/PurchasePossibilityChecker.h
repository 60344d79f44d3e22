#pragma once

// Whether shops may offer anything for money.
namespace PurchasePossibilityChecker {

bool IsPurchasePossible();
bool IsItSafeToEnablePurchase();
bool IsMinRequiredLevelReached();
bool IsUserTimeZoneAcceptable();

}  // namespace PurchasePossibilityChecker
