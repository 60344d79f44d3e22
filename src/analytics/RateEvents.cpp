/*
 * Sets the parameters of the rating popup's events.
 */
#include "analytics/RateEvents.h"

AnalyticsData_Rate::AnalyticsData_Rate(std::string_view activityName) {
    SetPage(page_names::rate_us);
    Set("activity_type", "social");
    Set("activity_name", std::string(activityName));
}

AnalyticsData_Rate_Confirm::AnalyticsData_Rate_Confirm(int stars) : AnalyticsData_Rate("rate_us_confirm") {
    // The count of stars goes in unchanged: four stars give 4.
    Set("item_lvl", stars);
    Set("item_type", "rate_star");
    Set("item_name", "rate_star");
}
