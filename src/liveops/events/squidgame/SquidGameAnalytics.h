#pragma once

#include "analytics/AnalyticsDataBase.h"

namespace SquidGame {

// "Step_0:Win:Board_2". The service that knows events by such names alone is not told.
struct AnalyticsData_SquidGame : AnalyticsDataBase {
    explicit AnalyticsData_SquidGame(std::string eventName) : eventName(std::move(eventName)) {}
    std::string DefaultActivityName() const override { return eventName; }

    const std::string eventName;
};

}  // namespace SquidGame
