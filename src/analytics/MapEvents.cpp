/*
 * Sets the parameters of taps on the map. The shared constructor gives the page, the item and the
 * activity name, and the two events about looks add their index and the first-time flag.
 */
#include "analytics/MapEvents.h"

AnalyticsData_MapAction::AnalyticsData_MapAction(std::string_view activityName, std::string_view action) {
    SetPage(page_names::main_menu);
    Set("item_type", "map_object");
    Set("item_name", std::string(action));
    Set("activity_name", std::string(activityName));
}

AnalyticsData_Map_SelectObject::AnalyticsData_Map_SelectObject(std::string_view action, int selectedIndex,
                                                               bool isFirstTime)
    : AnalyticsData_MapAction("map_select_object", action) {
    // Holds the index of the look and not a level: index 2 is sent as 2.
    Set("item_lvl", selectedIndex);
    Set("activity_source", isFirstTime);
}

AnalyticsData_Map_ChangeObject::AnalyticsData_Map_ChangeObject(std::string_view action, int selectedIndex,
                                                               bool isFirstTime)
    : AnalyticsData_MapAction("map_change_object", action) {
    Set("item_lvl", selectedIndex);
    Set("activity_source", isFirstTime);
}
