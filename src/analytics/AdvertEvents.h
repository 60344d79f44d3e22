#pragma once

#include "analytics/PlayerEvents.h"

// How an advert went, with its network and its place in the game.
struct AnalyticsData_Advertisement : AnalyticsData_Share {
    struct Advert {
        std::string networkName;
        page_names page;
        std::string adPlacementName;
        int advertisementType;  // 0 rewarded, 1 interstitial, 2 native
    };

    Advert advert;

  protected:
    // The outcomes become parts of the two design events: one event is about the place, the other about the network.
    AnalyticsData_Advertisement(Advert shown, std::string_view activityName, const std::string& placeOutcome,
                                const std::string& networkOutcome);
};
struct AnalyticsData_Advertisement_Request : AnalyticsData_Advertisement {
    explicit AnalyticsData_Advertisement_Request(Advert shown)
        : AnalyticsData_Advertisement(std::move(shown), "ad_request", "Request", "Request") {}
};
struct AnalyticsData_Advertisement_Complete : AnalyticsData_Advertisement {
    AnalyticsData_Advertisement_Complete(Advert shown, int coinCount);
};
struct AnalyticsData_Advertisement_InComplete : AnalyticsData_Advertisement {
    explicit AnalyticsData_Advertisement_InComplete(Advert shown)
        : AnalyticsData_Advertisement(std::move(shown), "ad_incomplete", "Incomplete", "InComplete") {}
};
struct AnalyticsData_Advertisement_NoAd : AnalyticsData_Advertisement {
    explicit AnalyticsData_Advertisement_NoAd(Advert shown)
        : AnalyticsData_Advertisement(std::move(shown), "ad_noad", "NoAd", "NoAd") {}
};

struct AnalyticsData_Flag_First_CompleteAd : AnalyticsData_Flag {
    AnalyticsData_Flag_First_CompleteAd() : AnalyticsData_Flag("monetize", "first_ad") {}
};
