#pragma once

#include "analytics/AnalyticsManager.h"

// Writes every event to the game's log, for developers.
class LogAnalyticsDataProvider : public IAnalyticsProvider {
  public:
    void SendAnalytics(const AnalyticsDataBase& event) override;
};
