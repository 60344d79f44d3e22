/*
 * Sets the parameters of the events from before a level, in two groups: the level's details, and
 * the purchase of a booster. The level is not passed in but asked of the campaign when the event
 * is made.
 */
#include "analytics/LevelInfoEvents.h"

AnalyticsData_LevelInfo::AnalyticsData_LevelInfo(std::string_view activityName) {
    SetPage(page_names::match_detail);
    Set("activity_type", "progress");
    Set("page_number", GetCampaignLastLevelNumber());
    // The same number as page_number: at level 30 both are 30.
    Set("activity_step", GetCampaignLastLevelNumber());
    Set("activity_name", std::string(activityName));
}

AnalyticsData_LevelInfo_Start::AnalyticsData_LevelInfo_Start() : AnalyticsData_LevelInfo("level_info_start") {
    Set("general_type", "progress");
    Set("general_name", "match_start");
}

AnalyticsData_LevelInfo_Booster_Select::AnalyticsData_LevelInfo_Booster_Select(std::string_view powerUpName)
    : AnalyticsData_LevelInfo("level_info_powerup_sellect") {
    Set("item_type", "power_up");
    Set("item_name", std::string(powerUpName));
}

AnalyticsData_LevelInfo_Booster_Select_Lock::AnalyticsData_LevelInfo_Booster_Select_Lock(std::string_view powerUpName)
    : AnalyticsData_LevelInfo("level_info_powerup_sellect_lock") {
    Set("item_type", "power_up");
    Set("item_name", std::string(powerUpName));
}

AnalyticsData_Shop_Booster::AnalyticsData_Shop_Booster(std::string_view activityName, int coinPrice, int boosterId) {
    SetPage(page_names::match);
    Set("page_source", "booster");
    Set("item_type", "booster");
    // The id goes in as a number, while the level info events name a power-up by its text.
    Set("item_name", boosterId);
    Set("activity_type", "shop");
    Set("currency_name", "coin");
    // The price is set for each outcome, also when nothing was bought, so the activity name must
    // be read with it.
    Set("amount", coinPrice);
    Set("page_number", GetCampaignLastLevelNumber());
    Set("page_name", "match_detail");
    Set("activity_name", std::string(activityName));
}
