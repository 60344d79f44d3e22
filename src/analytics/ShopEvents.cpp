#include "analytics/ShopEvents.h"

#include <fmt/format.h>

AnalyticsData_Purchase::AnalyticsData_Purchase(std::string_view gamePage) {
    SetPage(page_names::shop);
    Set("page_source", std::string(gamePage));
    Set("activity_type", "shop");
}

AnalyticsData_ShopOpen::AnalyticsData_ShopOpen(std::string_view gamePage, std::string_view cohortGroup)
    : AnalyticsData_Purchase(gamePage) {
    Set("activity_step", std::string(cohortGroup));
    Set("activity_name", "shop_open");
}

AnalyticsData_Purchase_SocialNetwork::AnalyticsData_Purchase_SocialNetwork(std::string_view gamePage,
                                                                           std::string_view network, int coins)
    : AnalyticsData_Purchase(gamePage) {
    Set("item_name", std::string(network));
    Set("activity_name", fmt::format("shop_{}", network));
    Set("sink_source", "source");
    Set("currency_name", "coin");
    Set("amount", coins);
}
