#pragma once

#include <string>
#include <vector>

#include "economy/Reward.h"
#include "foundation/base/EventManager.h"
#include "kit/Type.h"
#include "liveops/events/common/SeasonPassBadgeEarnedGameEvent.h"
#include "liveops/events/common/missions/OtherEvents.h"

namespace SeasonPass {

class SeasonPassRewardBundle;
struct SeasonPassStep;

// The rewards of the steps may have changed, because of badges, the golden ticket or a claim.
struct OnSeasonPassStepsUpdatedEvent : SeasonPassChangedEvent {
    explicit OnSeasonPassStepsUpdatedEvent(const std::vector<SeasonPassStep>& allSteps) : AllSteps(allSteps) {}

    const std::vector<SeasonPassStep>& AllSteps;
};

// The player was given a reward of the season.
struct SeasonPassRewardClaimedEvent : GameEvent {
    explicit SeasonPassRewardClaimedEvent(const Reward& reward) : ClaimedReward(reward) {}

    const Reward& ClaimedReward;
};

// --- What was bought

struct SeasonPassGoldenTicketPurchasedEvent : GameEvent {
    explicit SeasonPassGoldenTicketPurchasedEvent(const Type& ticket) : GoldenTicketType(ticket) {}

    const Type& GoldenTicketType;  // the class of its package
};
struct SeasonPassSpecialOfferPurchasedEvent : GameEvent {
    SeasonPassSpecialOfferPurchasedEvent(int packageIndex, int offerIndex, int cycleIndex)
        : PackageIndex(packageIndex), OfferIndex(offerIndex), CycleIndex(cycleIndex) {}

    int PackageIndex;  // of the group of packages that was on sale
    int OfferIndex;    // of the bought package within the group
    int CycleIndex;
};

// --- Where the player was

struct OnSeasonPassLobbyOpenedEvent : GameEvent {};
// Sent each time the lobby opens, once a player with the golden ticket has passed all normal steps.
struct SeasonPassAllNormalPremiumStepsPassedEvent : GameEvent {};
struct OnSeasonPassGoldenTicketPurchasingOfferOpenedEvent : GameEvent {};
struct OnSeasonPassGoldenTicketBannerClickEvent : GameEvent {
    explicit OnSeasonPassGoldenTicketBannerClickEvent(std::string owner) : OwnerGameStateName(std::move(owner)) {}

    std::string OwnerGameStateName;  // the popup with the banner
};
struct SeasonPassGoldenTicketLobbyButtonUpdateEvent : GameEvent {
    explicit SeasonPassGoldenTicketLobbyButtonUpdateEvent(bool isPurchased) : IsGoldenTicketPurchased(isPurchased) {}

    bool IsGoldenTicketPurchased;
};
struct SeasonPassStepScenarioPlayedEvent : GameEvent {
    explicit SeasonPassStepScenarioPlayedEvent(int scenarioIndex) : ScenarioIndex(scenarioIndex) {}

    int ScenarioIndex;  // the index of its step
};

}  // namespace SeasonPass
