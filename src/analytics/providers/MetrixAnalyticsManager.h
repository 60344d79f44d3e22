#pragma once

#include <map>

#include "analytics/AnalyticsManager.h"
#include "analytics/providers/AnalyticsClients.h"

struct MetrixTokens {
    void Describe(Fields& field);

    std::string applicationId;
    std::map<std::string, std::string> eventTokens;     // by the events' classes
    std::map<std::string, std::string> levelWinTokens;  // by the levels' numbers
    std::string revenueToken;
};

// Reports the player's first steps, some won levels and payments. The application's id and the tokens for its events
// are in secrets/Metrix. Without the id, nothing is sent.
class MetrixAnalyticsManager : public IAnalyticsProvider {
  public:
    MetrixAnalyticsManager();
    void SendAnalytics(const AnalyticsDataBase& event) override;

  private:
    std::string TokenOf(const AnalyticsDataBase& event) const;

    MetrixTokens tokens;
    Ref<MetrixClient> client;
};
