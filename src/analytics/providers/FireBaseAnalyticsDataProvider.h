#pragma once

#include "analytics/AnalyticsManager.h"

// Reports a few milestones to the service that also brings push messages. Events from before it is ready are lost.
class FireBaseAnalyticsDataProvider : public IAnalyticsProvider {
  public:
    void SendAnalytics(const AnalyticsDataBase& event) override;
};
