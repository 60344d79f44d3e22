/*
 * Sets the parameters of events about coins, hearts, flags and the app itself. The bases have
 * already set what a group shares, such as the page of a heart refill.
 */
#include "analytics/PlayerEvents.h"

#include <cstdlib>

AnalyticsData_Sink_Source::AnalyticsData_Sink_Source(int amount, std::string_view type) {
    // The sign picks the direction and is then removed: -50 gives "sink" and 50, while 50 gives
    // "source" and 50. Zero counts as a sink.
    Set("sink_source", amount > 0 ? "source" : "sink");
    Set("amount", std::abs(amount));
    Set("event_id", std::string(type));
    Set("currency_name", "coin");
}

AnalyticsData_Heart_Refill_Coin::AnalyticsData_Heart_Refill_Coin(int cost) {
    Set("activity_type", "progress");
    Set("activity_name", "heart_refill_coin");
    Set("currency_name", "coin");
    Set("sink_source", "sink");
    // Sent as it is given, without the abs of Sink_Source: -900 stays -900.
    Set("amount", cost);
}

AnalyticsData_Flag::AnalyticsData_Flag(std::string_view flagType, std::string_view flagName) {
    Set("flag_type", std::string(flagType));
    Set("flag_name", std::string(flagName));
}

AnalyticsData_App_Open::AnalyticsData_App_Open() {
    Set("general_type", "session");
    Set("general_name", "session_start");
    SetPage(page_names::splash);
    Set("activity_name", "app_open");
}

AnalyticsData_App_Load::AnalyticsData_App_Load() {
    SetPage(page_names::main_menu);
    Set("activity_name", "app_load");
}

// The caller names the page, while the other app events have a fixed one.
AnalyticsData_App_Minimize::AnalyticsData_App_Minimize(page_names page) {
    SetPage(page);
    Set("activity_name", "app_minimize");
}

AnalyticsData_App_Close::AnalyticsData_App_Close() {
    SetPage(page_names::main_menu);
    Set("activity_name", "app_close");
}
