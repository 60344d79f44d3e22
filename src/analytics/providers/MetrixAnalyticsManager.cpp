/*
 * Sends an event's token, if it has one, and for a successful purchase also the revenue. The
 * constructor sets the client only when the service exists and the application's id is known, and
 * a null client turns SendAnalytics off. Tokens are looked up by level number for wins and by
 * class name for other events.
 */
#include "analytics/providers/MetrixAnalyticsManager.h"

#include "analytics/LevelEvents.h"
#include "analytics/ShopEvents.h"
#include "foundation/base/AssetReader.h"
#include "foundation/base/StoreFunctionalityManager.h"
#include "kit/Log.h"

const Named<MetrixAnalyticsManager, IAnalyticsProvider> named("MetrixAnalyticsManager");

namespace {

// An unknown currency is logged and gives -1, which is then sent as the payment's currency code.
int ConvertToCurrencyCode(const std::string& currency) {
    static const std::map<std::string, int> codes = {{"IRR", 0}, {"USD", 1}, {"EUR", 2}};
    if (const auto found = codes.find(currency); found != codes.end()) return found->second;
    LogError("Currency " + currency + " is not supported by Metrix");
    return -1;
}

}  // namespace

MetrixAnalyticsManager::MetrixAnalyticsManager() {
    if (!ServiceLocator::Has<MetrixClient>()) return;
    const auto secrets = Load<MetrixTokens>("secrets/Metrix");
    if (!secrets || secrets->applicationId.empty()) return;
    tokens = *secrets;
    client = ServiceLocator::Find<MetrixClient>();
    client->Initialize(tokens.applicationId);
    client->SetStore(ServiceLocator::Find<StoreFunctionalityManager>().StoreName());
}

void MetrixAnalyticsManager::SendAnalytics(const AnalyticsDataBase& event) {
    if (!client) return;
    // This does not end the method: a purchase whose class has a token is reported here and again
    // as revenue below.
    if (const std::string token = TokenOf(event); !token.empty()) client->SendEvent(token);
    const auto purchase = As<AnalyticsData_Purchase_Success>(event);
    if (!purchase || tokens.revenueToken.empty()) return;
    // Most dollar amounts are rials that were converted for the report. They are converted back here.
    const auto& [revenue, currency] = purchase->revenue;
    // A payment of 2 USD goes out as 2 * RialsPerDollar with code 0, that of IRR. Other currencies
    // keep their amount.
    if (currency == "USD")
        return client->SendRevenue(tokens.revenueToken, double(revenue) * RialsPerDollar, ConvertToCurrencyCode("IRR"));
    client->SendRevenue(tokens.revenueToken, revenue, ConvertToCurrencyCode(currency));
}

std::string MetrixAnalyticsManager::TokenOf(const AnalyticsDataBase& event) const {
    const auto find = [](const auto& all, const std::string& name) {
        const auto found = all.find(name);
        return found == all.end() ? std::string() : found->second;
    };
    // A win is looked up by its number alone, level 20 as "20". Without a token there it is not
    // reported, even if its class has one in eventTokens.
    if (const auto win = As<AnalyticsData_Global_LevelEntry_Win>(event))
        return find(tokens.levelWinTokens, std::to_string(win->levelNumber));
    return find(tokens.eventTokens, TypeOf(event).FullName());
}

void MetrixTokens::Describe(Fields& field) {
    field("applicationId", applicationId);
    field("eventTokens", eventTokens);
    field("levelWinTokens", levelWinTokens);
    field("revenueToken", revenueToken);
}
