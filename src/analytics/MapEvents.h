#pragma once

#include "analytics/AnalyticsDataBase.h"

// What the player touches on the map and in its menu.
struct AnalyticsData_MapAction : AnalyticsData_Share {
  protected:
    AnalyticsData_MapAction(std::string_view activityName, std::string_view action);
};
struct AnalyticsData_Map_HomeTap : AnalyticsData_MapAction {
    explicit AnalyticsData_Map_HomeTap(std::string_view action) : AnalyticsData_MapAction("map_home_tap", action) {}
};

// The player opens the choice of an item's look. The action is the item's id, and the index is that of its current
// look.
struct AnalyticsData_Map_SelectObject : AnalyticsData_MapAction {
    AnalyticsData_Map_SelectObject(std::string_view action, int selectedIndex, bool isFirstTime);
};
// The player has chosen a look.
struct AnalyticsData_Map_ChangeObject : AnalyticsData_MapAction {
    AnalyticsData_Map_ChangeObject(std::string_view action, int selectedIndex, bool isFirstTime);
};
