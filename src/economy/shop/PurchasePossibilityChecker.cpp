/*
 * Decides whether money offers may be shown. A store that asks for no check passes at once.
 * Otherwise the player must have unlocked level 4 and, unless the server switches this test off,
 * the device must be set to the accepted time zone.
 */
#include "economy/shop/PurchasePossibilityChecker.h"

#include <chrono>
#include <ctime>

#include "economy/GameProfiler.h"
#include "economy/shop/IMarketManager.h"
#include "kit/ValueType.h"
#include "server/ServerConfigManager.h"

namespace {

using namespace std::chrono_literals;

constexpr int MinLevelForBeingSafeToOpenShop = 4;
constexpr std::chrono::seconds AcceptableUtcTimeZone = 3h + 30min;

struct PurchasePossibility {
    void Describe(Fields& field) { field("shouldCheckTimeZone", shouldCheckTimeZone); }

    bool shouldCheckTimeZone = true;
};

}  // namespace

bool PurchasePossibilityChecker::IsPurchasePossible() {
    return !ServiceLocator::Find<IMarketManager>().ShouldCheckPurchasePossibility() || IsItSafeToEnablePurchase();
}

bool PurchasePossibilityChecker::IsItSafeToEnablePurchase() {
    return IsMinRequiredLevelReached() && IsUserTimeZoneAcceptable();
}

bool PurchasePossibilityChecker::IsMinRequiredLevelReached() {
    return Profile().LastUnlockedLevel() >= MinLevelForBeingSafeToOpenShop;
}

bool PurchasePossibilityChecker::IsUserTimeZoneAcceptable() {
    if (!ServerConfig::Block<PurchasePossibility>("purchasePossibility").shouldCheckTimeZone) return true;
    tzset();
    // ::timezone, which tzset() sets, counts seconds west of UTC, so its sign is turned: UTC+3:30
    // is -12600 there and 12600 here.
    return -std::chrono::seconds(::timezone) == AcceptableUtcTimeZone;  // without daylight saving
}
