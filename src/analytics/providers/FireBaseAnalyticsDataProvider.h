#pragma once

#include "analytics/AnalyticsManager.h"

// Tells the service that also brings push messages of a handful of milestones. What happens before it is ready is lost
// to it.
class FireBaseAnalyticsDataProvider : public IAnalyticsProvider {
  public:
    void SendAnalytics(const AnalyticsDataBase& event) override;
};
