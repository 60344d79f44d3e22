#pragma once

#include "analytics/AnalyticsDataBase.h"

namespace SquidGame {

// An event such as "Step_0:Win:Board_2". Services that only take a DesignEvent do not get it.
struct AnalyticsData_SquidGame : AnalyticsDataBase {
    explicit AnalyticsData_SquidGame(std::string eventName) : eventName(std::move(eventName)) {}
    std::string DefaultActivityName() const override { return eventName; }

    const std::string eventName;
};

}  // namespace SquidGame
