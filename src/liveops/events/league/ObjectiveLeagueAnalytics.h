#pragma once

#include "analytics/AnalyticsDataBase.h"

namespace ObjectiveLeague {

// Something that the player did in his league, like "DevodOvoziv:Join". It has no design event, so services that only
// take those ignore it.
struct AnalyticsData_ObjectiveLeague : AnalyticsDataBase {
    explicit AnalyticsData_ObjectiveLeague(std::string eventName) : EventName(std::move(eventName)) {}
    std::string DefaultActivityName() const override { return EventName; }

    const std::string EventName;
};

}  // namespace ObjectiveLeague
