/*
 * Declares the referral events. Each leaf adds a design event, an id that begins with
 * "ReferralMarketing" and ends with its value, and all but the reminder set parameters as well.
 * The values are also kept in const fields, so a provider that knows the type need not take the id
 * apart.
 */
#pragma once

#include "analytics/AnalyticsDataBase.h"

// How players invite each other, and compete.
struct AnalyticsData_Referral : AnalyticsDataBase {};
struct AnalyticsData_Referral_ReferralReminderOpen : AnalyticsData_Referral {
    explicit AnalyticsData_Referral_ReferralReminderOpen(bool isOpened) : isReferralCenterOpened(isOpened) {
        // The first part must be a std::string, as two literals can't be added. The brackets are
        // needed too, because + binds more tightly than ?:.
        AddDesignEvent(std::string("ReferralMarketing:ReferralCenterReminder:") +
                       (isOpened ? "ReferralCenterOpened" : "ReminderClosed"));
    }
    const bool isReferralCenterOpened;
};
struct AnalyticsData_Referral_SharingResult : AnalyticsData_Referral {
    AnalyticsData_Referral_SharingResult(bool succeeded, std::string_view segment, std::string_view channel);

    // The outcome as a word, for the design event. The parameter wasSuccessful carries the same as
    // a bool.
    const std::string ShareStatus;
    const std::string ShareSegmentName;
    const std::string ShareChannelName;
};
struct AnalyticsData_Referral_UseCode : AnalyticsData_Referral {
    // The argument is moved into the field, so the body must read the field and not the emptied
    // argument.
    explicit AnalyticsData_Referral_UseCode(std::string segment) : FromSegmentName(std::move(segment)) {
        Set("shareSegmentName", FromSegmentName);
        AddDesignEvent("ReferralMarketing:ReferralCodeUsed:" + FromSegmentName);
    }
    const std::string FromSegmentName;
};
// Sets the same parameter as UseCode, so the type or the design event must tell them apart.
struct AnalyticsData_Referral_NewUserUsedCode : AnalyticsData_Referral {
    explicit AnalyticsData_Referral_NewUserUsedCode(std::string segment) : FromSegmentName(std::move(segment)) {
        Set("shareSegmentName", FromSegmentName);
        AddDesignEvent("ReferralMarketing:NewUserUsedCode:" + FromSegmentName);
    }
    const std::string FromSegmentName;
};
struct AnalyticsData_Referral_ClaimReward : AnalyticsData_Referral {
    // The number is sent as text: prize 4 gives "4" and an id that ends in "ClaimReferralPrize:4".
    explicit AnalyticsData_Referral_ClaimReward(int prizeId) : PrizeId(prizeId) {
        Set("ReferralGoalPrizeId", std::to_string(prizeId));
        AddDesignEvent("ReferralMarketing:ClaimReferralPrize:" + std::to_string(prizeId));
    }
    const int PrizeId;
};
struct AnalyticsData_Referral_ReferredPlayersCount : AnalyticsData_Referral {
    // The count is part of the id, so each count makes an id of its own.
    explicit AnalyticsData_Referral_ReferredPlayersCount(int count) : ReferredPlayersCount(count) {
        Set("ReferredPlayersCount", std::to_string(count));
        AddDesignEvent("ReferralMarketing:ReferredPlayersCount:" + std::to_string(count));
    }
    const int ReferredPlayersCount;
};
// How far a player has come who was invited by a friend.
struct AnalyticsData_Referral_GameProgress : AnalyticsData_Referral {
    explicit AnalyticsData_Referral_GameProgress(int level) : WonLevel(level) {
        Set("wonLevel", std::to_string(level));
        AddDesignEvent("ReferralMarketing:ReferredPlayerProgress:" + std::to_string(level));
    }
    const int WonLevel;
};
