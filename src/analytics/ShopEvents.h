#pragma once

#include "analytics/AnalyticsDataBase.h"

// What happens in the main shop. The game's page is where the player came from.
struct AnalyticsData_Purchase : AnalyticsData_Share {
  protected:
    explicit AnalyticsData_Purchase(std::string_view gamePage);
};
struct AnalyticsData_ShopOpen : AnalyticsData_Purchase {
    AnalyticsData_ShopOpen(std::string_view gamePage, std::string_view cohortGroup);
};

// Coins for a visit to a page of the game's elsewhere.
struct AnalyticsData_Purchase_SocialNetwork : AnalyticsData_Purchase {
  protected:
    AnalyticsData_Purchase_SocialNetwork(std::string_view gamePage, std::string_view network, int coins);
};
struct AnalyticsData_Purchase_Instagram : AnalyticsData_Purchase_SocialNetwork {
    AnalyticsData_Purchase_Instagram(std::string_view gamePage, int coins)
        : AnalyticsData_Purchase_SocialNetwork(gamePage, "instagram", coins) {}
};
struct AnalyticsData_Purchase_Telegram : AnalyticsData_Purchase_SocialNetwork {
    AnalyticsData_Purchase_Telegram(std::string_view gamePage, int coins)
        : AnalyticsData_Purchase_SocialNetwork(gamePage, "telegram", coins) {}
};
struct AnalyticsData_Purchase_Rubika : AnalyticsData_Purchase_SocialNetwork {
    AnalyticsData_Purchase_Rubika(std::string_view gamePage, int coins)
        : AnalyticsData_Purchase_SocialNetwork(gamePage, "rubika", coins) {}
};
