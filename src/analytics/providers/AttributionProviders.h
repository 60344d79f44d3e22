#pragma once

#include <map>

#include "analytics/AnalyticsManager.h"
#include "analytics/LevelEvents.h"
#include "analytics/providers/AnalyticsClients.h"
#include "foundation/base/PersistentTypes.h"

// The tokens by which an attribution service knows this game's events.
struct AttributionTokens {
    using Tokens = std::map<std::string, std::string>;
    struct LevelTokens {
        void Describe(Fields& field);

        int levelNumber = 0;
        std::string loadToken;
        std::string winToken;
        std::string loseToken;
    };
    void Describe(Fields& field);

    AttributionClient::Settings client;
    Tokens eventTokens;     // by the events' classes
    Tokens purchaseTokens;  // by SKU, as the next
    Tokens firstPurchaseTokens;
    std::vector<LevelTokens> specificLevelTokens;
};

// Reports all events for which there is a token to a service that finds out which advert brought a player to the game.
// The tokens are in its file among the secrets. Without an app token there, nothing is sent.
class AttributionDataProvider : public IAnalyticsProvider {
  public:
    void SendAnalytics(const AnalyticsDataBase& event) override;

  protected:
    struct Names {
        std::string_view provider;
        std::string_view secrets;           // the file
        std::string_view sessionNumberKey;  // under which the number of runs is stored
        std::string_view sessionParameter;
    };
    AttributionDataProvider(Ptr<AttributionClient> service, const Names& names);

  private:
    std::string TokenOf(const AnalyticsDataBase& event) const;
    std::string LevelTokenOf(const AnalyticsData_Global_LevelEntry& entry) const;

    const Names names;
    const PersistentInt sessionNumber;
    AttributionTokens tokens;
    Ref<AttributionClient> client;
};

class AdjustAnalyticsDataProvider : public AttributionDataProvider {
  public:
    AdjustAnalyticsDataProvider();
};
class AdTraceAnalyticsDataProvider : public AttributionDataProvider {
  public:
    AdTraceAnalyticsDataProvider();
};
