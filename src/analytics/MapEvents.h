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
