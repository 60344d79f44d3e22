#pragma once

#include "analytics/AnalyticsManager.h"

// Writes every event to the game's log, for those who develop it.
class LogAnalyticsDataProvider : public IAnalyticsProvider {
  public:
    void SendAnalytics(const AnalyticsDataBase& event) override;
};
