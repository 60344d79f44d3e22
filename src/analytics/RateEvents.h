/*
 * Declares the events of the rating popup, which share a page and an activity type and differ in
 * their activity name.
 */
#pragma once

#include "analytics/AnalyticsDataBase.h"

// The popup that asks how the player likes the game.
struct AnalyticsData_Rate : AnalyticsData_Share {
  protected:
    explicit AnalyticsData_Rate(std::string_view activityName);
};
struct AnalyticsData_Rate_Popup : AnalyticsData_Rate {
    AnalyticsData_Rate_Popup() : AnalyticsData_Rate("rate_us_popup") {}
};
// The one event here with a value of its own.
struct AnalyticsData_Rate_Confirm : AnalyticsData_Rate {
    explicit AnalyticsData_Rate_Confirm(int stars);
};
struct AnalyticsData_Rate_Close : AnalyticsData_Rate {
    AnalyticsData_Rate_Close() : AnalyticsData_Rate("rate_us_close") {}
};
