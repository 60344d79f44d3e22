#pragma once

#include <vector>

#include "economy/shop/OpenPayments.h"
#include "liveops/events/common/PlaceKnown.h"

namespace SeasonPass {

// What is stored of a season.
struct SeasonPassProfiler {
    explicit SeasonPassProfiler(const BrisquelEventMetaData& data)
        : key("SeasonPass_" + data.GetId()), isEndShown(data.GetId() + "_FINISHING_STATE_INDEX") {}

    const std::string key;
    std::vector<StoredValue> ForCloudSave() const;  // the progress, and how much of it the player has seen, as numbers

    // Progress
    const PersistentInt earnedBadges{key + "_EARNED_BADGES_COUNT"};
    PersistentBool IsClaimed(std::string_view bundle) const {
        return PersistentBool(key + "_REWARD_BUNDLE_" + std::string(bundle) + "_IS_CLAIMED");
    }
    const PersistentBool isGoldenTicketPurchased{key + "_IS_GOLDEN_TICKET_PURCHASED"};
    const PersistentInt owedSteps{key + "_OWED_STEPS"};  // paid for with the ticket, and not passed yet
    const OpenPayments ticketInPayment{key + "_TICKET_IN_PAYMENT"};
    const PlaceKnown isEndShown;  // only for the current player: a restored game may have rewards left

    // Special offers; -1 is none
    const PersistantDateTime offersStart{key + "_START_TIME"};
    const PersistentInt lastOfferCycle{key + "_LAST_SPECIAL_OFFER_CYCLE"};
    const PersistentInt lastBoughtOffer{key + "_LAST_SPECIAL_OFFER_PURCHASED_PACKAGE"};
    const OpenPayments badgesInPayment{key + "_BADGES_IN_PAYMENT"};

    // What the player has seen
    const PersistentBool isIntroShown{key + "_Is_Intro_Shown"};
    const PersistentInt lastShownScenario{key + "_Last_Shown_Scenario_Index"};  // -1 is none
    const PersistentInt lastShownBadges{key + "_SeasonPass_Lobby_LastShowBadgeCount"};
    const PersistentBool areAllStepsShown{key + "_SeasonPass_Lobby_HasCompletedSeason"};  // as passed, in the lobby
    const PersistentBool isLotteryShown{key + "_SeasonPass_Lobby_HasParticipatedPopupShown"};

    // What was sent to the server and to analytics
    const PersistentBool areStatisticsSent{key + "_IS_SENT_ALL_PREMIUM_REWARDS_PASSED_STATISTICS"};
    const PersistentBool isActivationSent{key + "_IS_FIRST_TIME_EVENT_ACTIVATION_ANALYTICS_SENT"};
    const PersistentInt lastClaimableStepSent{key + "_LAST_CLAIMABLE_STEP_WITH_SENT_ANALYTICS"};  // -1 is none
};

}  // namespace SeasonPass
