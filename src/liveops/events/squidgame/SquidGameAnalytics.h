#pragma once

#include "analytics/AnalyticsDataBase.h"

namespace SquidGame {

// An event like "Step_0:Win:Board_2". The service that only takes names of events does not get it.
struct AnalyticsData_SquidGame : AnalyticsDataBase {
    explicit AnalyticsData_SquidGame(std::string eventName) : eventName(std::move(eventName)) {}
    std::string DefaultActivityName() const override { return eventName; }

    const std::string eventName;
};

}  // namespace SquidGame
