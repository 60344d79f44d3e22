#pragma once

#include "analytics/AdvertEvents.h"
#include "analytics/AnalyticsManager.h"
#include "analytics/LevelEvents.h"
#include "analytics/ShopEvents.h"
#include "analytics/providers/AnalyticsClients.h"

// Tells the service that analyses games of levels, purchases and adverts, and of all that has a name for it. The keys
// stand in secrets/GameAnalytics; without them it is off.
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
