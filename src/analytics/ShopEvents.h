/*
 * Declares the events for opening the shop, earning coins there and paying with money. The main
 * shop's events derive from one base that sets their common fields, while the first-purchase flag
 * and the referral events build on other bases. An event takes all its data in its constructor, so
 * a caller only has to create it and pass it on.
 */
#pragma once

#include "analytics/PlayerEvents.h"
#include "analytics/ReferralEvents.h"
#include "analytics/Revenue.h"

// Events of the main shop. `gamePage` is where the player came from.
struct AnalyticsData_Purchase : AnalyticsData_Share {
  protected:
    // Protected, so that the common fields can't be sent without a concrete event around them.
    explicit AnalyticsData_Purchase(std::string_view gamePage);
};
struct AnalyticsData_ShopOpen : AnalyticsData_Purchase {
    AnalyticsData_ShopOpen(std::string_view gamePage, std::string_view cohortGroup);
};

// Coins for visiting the game's page in a social network.
struct AnalyticsData_Purchase_SocialNetwork : AnalyticsData_Purchase {
  protected:
    // Also protected: each network has its own type below, which fixes the name that goes into the
    // event.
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

// --- Purchases for money

struct AnalyticsData_Purchase_Success : AnalyticsData_Purchase {
    // The flag isFirst only chooses the name of one design event; the other fields are the same
    // for later purchases.
    AnalyticsData_Purchase_Success(std::string_view gamePage, std::string sku, const Money& price,
                                   const std::string& storeToken, bool isFirst);
    const std::string sku;
    // Converted once from the price, so the event's field and its design events report the same
    // number.
    const Revenue revenue;
};
struct AnalyticsData_Purchase_Failed : AnalyticsData_Purchase {
    AnalyticsData_Purchase_Failed(std::string_view gamePage, const std::string& sku);
};
struct AnalyticsData_Flag_First_Purchase : AnalyticsData_Flag {
    // Takes no source page, as this event isn't built on the shop's base.
    AnalyticsData_Flag_First_Purchase(std::string sku, const Money& price);
    const std::string sku;
};

// Purchases by a player who was invited by a friend.
struct AnalyticsData_Referral_FirstPurchase : AnalyticsData_Referral {
    // Carries no price; the success event below reports the amount.
    AnalyticsData_Referral_FirstPurchase() { AddDesignEvent("ReferralMarketing:ReferredPlayerFirstPurchase"); }
};
struct AnalyticsData_Referral_PurchaseSuccess : AnalyticsData_Referral {
    AnalyticsData_Referral_PurchaseSuccess(const std::string& sku, const Money& price);
};
