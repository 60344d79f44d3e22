#pragma once

#include "analytics/AnalyticsDataBase.h"

namespace Campaign {

// Whoever measures the game tells these apart by their classes.
struct AnalyticsData_Campaign : AnalyticsDataBase {
  protected:
    explicit AnalyticsData_Campaign(const std::string& what) { AddDesignEvent("Campaign:" + what); }
};

struct AnalyticsData_CampaignActivation : AnalyticsData_Campaign {
    AnalyticsData_CampaignActivation() : AnalyticsData_Campaign("EventActivation") {}
};
struct AnalyticsData_Campaign_Button_Click : AnalyticsData_Campaign {
    AnalyticsData_Campaign_Button_Click() : AnalyticsData_Campaign("Click") {}
};

}  // namespace Campaign
