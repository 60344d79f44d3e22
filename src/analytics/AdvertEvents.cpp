/*
 * Fills in the advert events: a shared constructor writes what they have in common, and a
 * completed advert adds the coins it brought.
 */
#include "analytics/AdvertEvents.h"

AnalyticsData_Advertisement::AnalyticsData_Advertisement(Advert shown, std::string_view activityName,
                                                         const std::string& placeOutcome,
                                                         const std::string& networkOutcome)
    : advert(std::move(shown)) {
    // Reads the member, as the parameter has been moved from.
    Set("activity_source", advert.networkName);
    SetPage(advert.page);
    Set("item_type", "ad");
    Set("item_name", "rewarded");
    Set("activity_type", "ad");
    Set("activity_name", std::string(activityName));
    // A completed advert at a placement P gives Advertisement:Complete:P, while the network's
    // event ends with the outcome.
    AddDesignEvent("Advertisement:" + placeOutcome + ':' + advert.adPlacementName);
    AddDesignEvent("AdNetwork:" + advert.networkName + ':' + networkOutcome);
}

AnalyticsData_Advertisement_Complete::AnalyticsData_Advertisement_Complete(Advert shown, int coinCount)
    : AnalyticsData_Advertisement(std::move(shown), "ad_complete", "Complete", "Complete") {
    Set("general_type", "monetize");
    Set("general_name", "ad_complete");
    Set("sink_source", "source");
    Set("currency_name", "coin");
    Set("amount", coinCount);
}
