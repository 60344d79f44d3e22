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

// The choice of an item's look opens; the action is the item's id, the index that of the look it has.
struct AnalyticsData_Map_SelectObject : AnalyticsData_MapAction {
    AnalyticsData_Map_SelectObject(std::string_view action, int selectedIndex, bool isFirstTime);
};
// A look was taken.
struct AnalyticsData_Map_ChangeObject : AnalyticsData_MapAction {
    AnalyticsData_Map_ChangeObject(std::string_view action, int selectedIndex, bool isFirstTime);
};
