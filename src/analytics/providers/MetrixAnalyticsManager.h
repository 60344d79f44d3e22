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

// Tells another such service of the first steps, of some won levels and of what was paid. Its id and tokens stand in
// secrets/Metrix; without the id it is off.
class MetrixAnalyticsManager : public IAnalyticsProvider {
  public:
    MetrixAnalyticsManager();
    void SendAnalytics(const AnalyticsDataBase& event) override;

  private:
    std::string TokenOf(const AnalyticsDataBase& event) const;

    MetrixTokens tokens;
    Ref<MetrixClient> client;
};
