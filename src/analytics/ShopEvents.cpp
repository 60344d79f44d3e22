/*
 * Fills in the fields of shop and purchase events. The shop events share a base constructor, which
 * runs first and sets the page, the source page and the activity type; each derived constructor
 * then adds its own fields. Prices go through ExtractRevenueAndCurrency before they are reported,
 * so the amounts follow its currency rule.
 */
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
    // The network becomes part of the name: "telegram" gives "shop_telegram".
    Set("activity_name", fmt::format("shop_{}", network));
    Set("sink_source", "source");
    Set("currency_name", "coin");
    Set("amount", coins);
}

AnalyticsData_Purchase_Success::AnalyticsData_Purchase_Success(std::string_view gamePage, std::string sku,
                                                               const Money& price, const std::string& storeToken,
                                                               bool isFirst)
    : AnalyticsData_Purchase(gamePage), sku(std::move(sku)), revenue(ExtractRevenueAndCurrency(price)) {
    // The parameter has been moved from by now, so the member must be read here.
    Set("item_name", this->sku);
    Set("activity_name", "purchase_success");
    Set("general_type", "monetize");
    Set("general_name", "purchase");
    Set("revenue", revenue.revenue);
    Set("sku_name", this->sku);
    Set("detail", storeToken);
    Set("currency_name", "coin");
    Set("sink_source", "source");
    // Each purchase counts twice: by whether it was the first, and in the total. A first purchase
    // with 37 as the campaign's last level number gives "Purchase:FirstTime:37" and
    // "Purchase:Total:37", both with the revenue as their value.
    for (const char* times : {isFirst ? "FirstTime" : "NotFirstTime", "Total"})
        AddDesignEvent(fmt::format("Purchase:{}:{}", times, GetCampaignLastLevelNumber()), revenue.revenue);
}

AnalyticsData_Purchase_Failed::AnalyticsData_Purchase_Failed(std::string_view gamePage, const std::string& sku)
    : AnalyticsData_Purchase(gamePage) {
    Set("item_name", sku);
    Set("activity_name", "purchase_failed");
}

AnalyticsData_Flag_First_Purchase::AnalyticsData_Flag_First_Purchase(std::string sku, const Money& price)
    : AnalyticsData_Flag("monetize", "first_purchase"), sku(std::move(sku)) {
    // As above, only the member still holds the name.
    Set("sku_name", this->sku);
    Set("revenue", ExtractRevenueAndCurrency(price).revenue);
}

AnalyticsData_Referral_PurchaseSuccess::AnalyticsData_Referral_PurchaseSuccess(const std::string& sku,
                                                                               const Money& price) {
    const Revenue revenue = ExtractRevenueAndCurrency(price);
    Set("item_name", sku);
    Set("revenue", revenue.revenue);
    Set("sku_name", sku);
    // The design event takes whole cents, while the revenue field above keeps the unit of the
    // currency: a price of 4.99 dollars gives 499 here.
    AddDesignEvent("ReferralMarketing:ReferredPlayerPurchaseSuccess", float(revenue.Cents()));
}
