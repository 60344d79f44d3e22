/*
 * Turns a few chosen events into plain event names for the service and drops the others. A
 * successful purchase is dealt with first and goes out as three reports. Any other event passes
 * through NameOf, whose empty result means that nothing is logged. No state is kept between
 * events.
 */
#include "analytics/providers/FireBaseAnalyticsDataProvider.h"

#include <map>
#include <set>

#include "analytics/AdvertEvents.h"
#include "analytics/LevelEvents.h"
#include "analytics/ShopEvents.h"
#include "analytics/providers/AnalyticsClients.h"
#include "analytics/providers/ParameterText.h"

const Named<FireBaseAnalyticsDataProvider, IAnalyticsProvider> named("FireBaseAnalyticsDataProvider");

namespace {

// Empty for an event that this service does not get.
std::string NameOf(const AnalyticsDataBase& event) {
    static const std::set<int> specialLevelProgressNumbers = {1, 10, 100, 1000, 2000};
    // "GiveUp" and "Retry" share one prefix, so both count as a lost level. Entry types without a
    // key here, such as "ExtraMove", are not reported. Winning level 100 gives "level_win_100",
    // while winning level 50 gives an empty name.
    static const std::map<std::string_view, std::string> levelNames = {
        {"Load", "level_load_"}, {"Win", "level_win_"}, {"GiveUp", "level_lose_"}, {"Retry", "level_lose_"}};
    static const std::set<std::string> activities = {"app_open", "tutorial_start", "tutorial_finish", "DayOneEnd",
                                                     "ad_complete"};

    if (As<AnalyticsData_Flag_First_Open>(event)) return ParameterText(event, "flag_name");
    if (const auto entry = As<AnalyticsData_Global_LevelEntry>(event)) {
        const auto name = levelNames.find(entry->entryType);
        const bool isReported = name != levelNames.end() && specialLevelProgressNumbers.contains(entry->levelNumber);
        return isReported ? name->second + std::to_string(entry->levelNumber) : std::string();
    }
    // An event without this parameter yields an empty text, which is not in the set, so it is
    // dropped too.
    const std::string activity = ParameterText(event, "activity_name");
    return activities.contains(activity) ? activity : std::string();
}

}  // namespace

void FireBaseAnalyticsDataProvider::SendAnalytics(const AnalyticsDataBase& event) {
    if (!ServiceLocator::Has<FirebaseClient>()) return;
    FirebaseClient& client = ServiceLocator::Find<FirebaseClient>();
    // Asked again for every event, so reporting starts as soon as the client is ready.
    if (!client.IsInitialized()) return;
    if (const auto bought = As<AnalyticsData_Purchase_Success>(event)) {
        const FirebaseClient::Purchase purchase{bought->sku, bought->revenue.currency, bought->revenue.revenue};
        client.LogEvent("Purchase_Success");
        client.LogEvent("InAppPurchase_Brisquel", purchase);
        client.LogStandardPurchase(purchase);
    } else if (const std::string name = NameOf(event); !name.empty()) {
        client.LogEvent(name);
    }
}
