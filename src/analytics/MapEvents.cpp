#include "analytics/MapEvents.h"

AnalyticsData_MapAction::AnalyticsData_MapAction(std::string_view activityName, std::string_view action) {
    SetPage(page_names::main_menu);
    Set("item_type", "map_object");
    Set("item_name", std::string(action));
    Set("activity_name", std::string(activityName));
}
