/*
 * Declares what the player can do before a level: open, start or close its details, pick a
 * power-up, or go through the steps of buying a booster. Two bases with protected constructors set
 * the shared parameters, and the leaves pass their activity name up to them.
 */
#pragma once

#include "analytics/AnalyticsDataBase.h"

// What the player does before a level.

struct AnalyticsData_LevelInfo : AnalyticsData_Share {
  protected:
    explicit AnalyticsData_LevelInfo(std::string_view activityName);
};
struct AnalyticsData_LevelInfo_Open : AnalyticsData_LevelInfo {
    AnalyticsData_LevelInfo_Open() : AnalyticsData_LevelInfo("level_info_open") {}
};
// Start has a longer constructor than Open and Close, as it also sets general_type and
// general_name.
struct AnalyticsData_LevelInfo_Start : AnalyticsData_LevelInfo {
    AnalyticsData_LevelInfo_Start();
};
struct AnalyticsData_LevelInfo_Close : AnalyticsData_LevelInfo {
    AnalyticsData_LevelInfo_Close() : AnalyticsData_LevelInfo("level_info_close") {}
};
// The name is copied into item_name, so the caller's text need not outlive the call.
struct AnalyticsData_LevelInfo_Booster_Select : AnalyticsData_LevelInfo {
    explicit AnalyticsData_LevelInfo_Booster_Select(std::string_view powerUpName);
};
// The player tapped a locked one.
struct AnalyticsData_LevelInfo_Booster_Select_Lock : AnalyticsData_LevelInfo {
    explicit AnalyticsData_LevelInfo_Booster_Select_Lock(std::string_view powerUpName);
};

// Buying a booster: offered, bought, too dear, declined.
struct AnalyticsData_Shop_Booster : AnalyticsData_Share {
  protected:
    // The price comes before the id. Both are ints, so a swap compiles and sends the id as the
    // amount.
    AnalyticsData_Shop_Booster(std::string_view activityName, int coinPrice, int boosterId);
};
// The four outcomes differ in activity_name alone. Offering booster 3 for 900 coins gives
// "shop_powerup_popup", item_name 3 and amount 900.
struct AnalyticsData_Shop_Booster_Popup : AnalyticsData_Shop_Booster {
    AnalyticsData_Shop_Booster_Popup(int coinPrice, int boosterId)
        : AnalyticsData_Shop_Booster("shop_powerup_popup", coinPrice, boosterId) {}
};
struct AnalyticsData_Shop_Booster_Success : AnalyticsData_Shop_Booster {
    AnalyticsData_Shop_Booster_Success(int coinPrice, int boosterId)
        : AnalyticsData_Shop_Booster("shop_powerup_success", coinPrice, boosterId) {}
};
struct AnalyticsData_Shop_Booster_Failed : AnalyticsData_Shop_Booster {
    AnalyticsData_Shop_Booster_Failed(int coinPrice, int boosterId)
        : AnalyticsData_Shop_Booster("shop_powerup_failed", coinPrice, boosterId) {}
};
struct AnalyticsData_Shop_Booster_Close : AnalyticsData_Shop_Booster {
    AnalyticsData_Shop_Booster_Close(int coinPrice, int boosterId)
        : AnalyticsData_Shop_Booster("shop_powerup_close", coinPrice, boosterId) {}
};
