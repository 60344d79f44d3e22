#pragma once

#include "analytics/AnalyticsDataBase.h"

namespace ObjectiveLeague {

// A step in a player's league: "DevodOvoziv:Join". The service that knows events by such names alone is not told.
struct AnalyticsData_ObjectiveLeague : AnalyticsDataBase {
    explicit AnalyticsData_ObjectiveLeague(std::string eventName) : EventName(std::move(eventName)) {}
    std::string DefaultActivityName() const override { return EventName; }

    const std::string EventName;
};

}  // namespace ObjectiveLeague
