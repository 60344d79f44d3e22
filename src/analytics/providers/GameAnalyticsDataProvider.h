#pragma once

#include "analytics/AdvertEvents.h"
#include "analytics/AnalyticsManager.h"
#include "analytics/LevelEvents.h"
#include "analytics/ShopEvents.h"
#include "analytics/providers/AnalyticsClients.h"

// Reports levels, purchases, adverts and all events with a text id to a service that analyses games. Its keys are in
// secrets/GameAnalytics. Without them, nothing is sent.
class GameAnalyticsDataProvider : public IAnalyticsProvider {
  public:
    GameAnalyticsDataProvider();
    void SendAnalytics(const AnalyticsDataBase& event) override;

  private:
    void SendLevelEntry(const AnalyticsData_Global_LevelEntry& entry) const;
    void SendPurchase(const AnalyticsData_Purchase_Success& purchase) const;
    void SendAdvert(const AnalyticsData_Advertisement& event) const;

    Ref<GameAnalyticsClient> client;
};
