#include "analytics/AdvertEvents.h"

AnalyticsData_Advertisement::AnalyticsData_Advertisement(Advert shown, std::string_view activityName)
    : advert(std::move(shown)) {
    Set("activity_source", advert.networkName);
    SetPage(advert.page);
    Set("item_type", "ad");
    Set("item_name", "rewarded");
    Set("activity_type", "ad");
    Set("activity_name", std::string(activityName));
}

AnalyticsData_Advertisement_Complete::AnalyticsData_Advertisement_Complete(Advert shown, int coinCount)
    : AnalyticsData_Advertisement(std::move(shown), "ad_complete") {
    Set("general_type", "monetize");
    Set("general_name", "ad_complete");
    Set("sink_source", "source");
    Set("currency_name", "coin");
    Set("amount", coinCount);
}
