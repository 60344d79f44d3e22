/*
 * Sends analytics events to attribution services, which know them only by tokens. The base class
 * loads the tokens, starts the service and looks up a token for each event; an event without one
 * is not sent. The two providers at the end differ only in their client and in the names they use.
 * The client is set last in the constructor, so a null client means that the provider is off and
 * sends nothing.
 */
#include "analytics/providers/AttributionProviders.h"

#include <algorithm>
#include <fmt/format.h>
#include <stdexcept>

#include "analytics/ShopEvents.h"
#include "analytics/providers/ParameterText.h"
#include "foundation/base/AssetReader.h"
#include "kit/Text.h"

const Named<AdjustAnalyticsDataProvider, IAnalyticsProvider> namedAdjust("AdjustAnalyticsDataProvider");
const Named<AdTraceAnalyticsDataProvider, IAnalyticsProvider> namedAdTrace(
    "Zoror3.Analytics.AdTrace.AdTraceAnalyticsDataProvider");

namespace {

using Tokens = AttributionTokens::Tokens;

// An empty text stands for "no token" throughout, and callers test for that.
std::string Find(const Tokens& tokens, const std::string& name) {
    const auto found = tokens.find(name);
    return found == tokens.end() ? std::string() : found->second;
}

Tokens WithLoweredNames(const Tokens& tokens) {
    Tokens lowered;
    // Lookups by SKU ignore case. "Pack_A" and "pack_a" would fall together, and this stops with
    // an error instead of letting one of them win unnoticed.
    for (const auto& [name, token] : tokens)
        if (!lowered.emplace(Lowered(name), token).second)
            throw std::runtime_error("there are two tokens for the SKU " + name);
    return lowered;
}

template <class Client>
Ptr<AttributionClient> InThisBuild() {
    // Null if the service is not registered, which leaves the provider off.
    return ServiceLocator::Has<Client>() ? &ServiceLocator::Find<Client>() : nullptr;
}

}  // namespace

AttributionDataProvider::AttributionDataProvider(Ptr<AttributionClient> service, const Names& names)
    : names(names), sessionNumber(names.sessionNumberKey) {
    if (!service) return;
    const auto secrets = Load<AttributionTokens>(names.secrets);
    // Without an app token the provider stays off, and the session number is not raised.
    if (!secrets || secrets->client.appToken.empty()) return;
    tokens = *secrets;
    // Done before the session is counted and the client started, because a duplicate SKU throws
    // here.
    tokens.purchaseTokens = WithLoweredNames(tokens.purchaseTokens);
    tokens.firstPurchaseTokens = WithLoweredNames(tokens.firstPurchaseTokens);
    // Counts the starts of this provider in stored memory; each event with a token carries the
    // number as a parameter.
    sessionNumber.Set(sessionNumber.Get() + 1);
    client = *service;
    client->Start(tokens.client);
}

void AttributionDataProvider::SendAnalytics(const AnalyticsDataBase& event) {
    if (!client) return;
    if (const std::string token = TokenOf(event); !token.empty()) {
        AttributionClient::Event told{.token = token};
        if (const auto purchase = As<AnalyticsData_Purchase_Success>(event)) {
            told.transactionId = ParameterText(event, "detail");
            told.revenue = purchase->revenue;
        }
        told.parameters.emplace_back(names.sessionParameter, std::to_string(sessionNumber.Get()));
        // Added after the session number, in the order in which the event lists them.
        for (const auto& [key, value] : event.AnalyticParam()) told.parameters.emplace_back(key, ToText(value));
        client->Track(told);
    }
    // Separate from the token above: an entry into a level can be tracked twice, once as an event
    // of its type and once for its level. The second carries the token alone.
    if (const auto entry = As<AnalyticsData_Global_LevelEntry>(event))
        if (const std::string token = LevelTokenOf(*entry); !token.empty()) client->Track({.token = token});
}

std::string AttributionDataProvider::TokenOf(const AnalyticsDataBase& event) const {
    // The SKU tables go first, then the general table. A purchase whose SKU has no token of its
    // own can thus still be sent under the token of its event type; for a first purchase the gap
    // is also logged.
    std::string token;
    if (const auto purchase = As<AnalyticsData_Purchase_Success>(event))
        token = Find(tokens.purchaseTokens, Lowered(purchase->sku));
    if (const auto first = As<AnalyticsData_Flag_First_Purchase>(event)) {
        token = Find(tokens.firstPurchaseTokens, Lowered(first->sku));
        if (token.empty())
            DebugPro::LogWarning<AnalyticsLogTag>(
                fmt::format("[{}] Could not find first purchase token for {}", names.provider, first->sku));
    }
    if (!token.empty()) return token;
    // A Fact is looked up by the id of its first design event, so it must have at least one; other
    // events go by the full name of their type.
    return Find(tokens.eventTokens, As<Fact>(event) ? event.DesignEvents().front().id : TypeOf(event).FullName());
}

std::string AttributionDataProvider::LevelTokenOf(const AnalyticsData_Global_LevelEntry& entry) const {
    using LevelTokens = AttributionTokens::LevelTokens;
    // Maps the kind of entry to the field that holds its token. Giving up and retrying both count
    // as a loss.
    static const std::map<std::string_view, std::string LevelTokens::*> kinds = {{"Load", &LevelTokens::loadToken},
                                                                                 {"Win", &LevelTokens::winToken},
                                                                                 {"GiveUp", &LevelTokens::loseToken},
                                                                                 {"Retry", &LevelTokens::loseToken}};
    const auto kind = kinds.find(entry.entryType);
    const auto level = std::ranges::find(tokens.specificLevelTokens, entry.levelNumber, &LevelTokens::levelNumber);
    // "Retry" at level 20 gives the loseToken of the entry for level 20. An unknown kind or an
    // unlisted level gives an empty text, and nothing is sent.
    return kind == kinds.end() || level == tokens.specificLevelTokens.end() ? std::string() : (*level).*(kind->second);
}

// The session key names the stored counter, so another key would begin a different count.
AdjustAnalyticsDataProvider::AdjustAnalyticsDataProvider()
    : AttributionDataProvider(InThisBuild<AdjustClient>(), {.provider = "AdjustAnalyticsDataProvider",
                                                            .secrets = "secrets/Adjust",
                                                            .sessionNumberKey = "AdjustSessionNumber",
                                                            .sessionParameter = "session"}) {}

AdTraceAnalyticsDataProvider::AdTraceAnalyticsDataProvider()
    : AttributionDataProvider(InThisBuild<AdTraceClient>(), {.provider = "AdTraceAnalyticsDataProvider",
                                                             .secrets = "secrets/AdTrace",
                                                             .sessionNumberKey = "AdTrace_Session_Number",
                                                             .sessionParameter = "AdTraceSessionNumber"}) {}

void AttributionClient::Settings::Describe(Fields& field) {
    field("appToken", appToken);
    field("isProduction", isProduction);
    field("logLevel", logLevel);
    field("sendInBackground", sendInBackground);
    field("eventBuffering", eventBuffering);
    field("launchDeferredDeeplink", launchDeferredDeeplink);
}

void AttributionTokens::LevelTokens::Describe(Fields& field) {
    field("levelNumber", levelNumber);
    field("loadToken", loadToken);
    field("winToken", winToken);
    field("loseToken", loseToken);
}

void AttributionTokens::Describe(Fields& field) {
    // Described into the same fields and not under a name of its own, so "appToken" stands beside
    // "eventTokens" at the top level of the secrets.
    client.Describe(field);
    field("eventTokens", eventTokens);
    field("purchaseTokens", purchaseTokens);
    field("firstPurchaseTokens", firstPurchaseTokens);
    field("specificLevelTokens", specificLevelTokens);
}
