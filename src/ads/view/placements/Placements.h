/*
 * Declares what features need to ask for three of the placements, and the settings from which all
 * of them are made. A feature knows a placement by its interface type and passes the Argument type
 * named there, to which PlacementOf casts before it calls Give. AdPlacementConfigs is filled
 * through Describe first, and CreatePlacements then turns it into placements.
 */
#pragma once

#include <memory>
#include <vector>

#include "ads/view/placements/BrisquelAdvertisementPlacement.h"
#include "economy/SelectableReward.h"
#include "kit/DateTime.h"
#include "kit/Delegate.h"

// A booster or a power-up for the level that the player is about to start.
struct LevelInfoAdPlacementArgument : Argument {
    LevelInfoAdPlacementArgument(bool isForBooster, Delegate<> onRewardConfirmed)
        : isForBooster(isForBooster), OnRewardConfirmed(std::move(onRewardConfirmed)) {}

    // A wish only: a player without unlocked power-ups gets a booster anyway.
    bool isForBooster;
    // Called when the reward popup reports back, or at once if it could not be opened.
    Delegate<> OnRewardConfirmed;
};
class LevelInfoAdPlacement : public AdvertisementPlacement {
  public:
    using Argument = LevelInfoAdPlacementArgument;
};

// A button that rewards the player for an advert, and then rests for a while, by the server's clock.
class TimeBasedAdPlacement : public AdvertisementPlacement {
  public:
    using Argument = EmptyArgument;
    virtual RewardList Rewards() const = 0;
    // Zero when the button is ready, never negative.
    virtual TimeSpan GetRemainingTimeTillNextPossibleAvailability() const = 0;
    virtual bool AreConditionsElseThanTimeSatisfied() const = 0;
};
// Empty, but a type of its own, so that PlaceType() can tell the two buttons apart.
class MainMenuAdPlacement : public TimeBasedAdPlacement {};
class TaskPopupAdPlacement : public TimeBasedAdPlacement {};

// The server's settings of all placements, for one group of players.
struct AdPlacementConfigs {
    struct LifePopup : AdPlacementConfig {
        int livesToGiveCount = 3;
        int totalNeededZeroLives = 3;

        // Not virtual, so it must be called on the exact type: through an AdPlacementConfig
        // reference only the two common fields would be described.
        void Describe(Fields& field);
    };
    struct TicketsPopup : AdPlacementConfig {
        int ticketsToGiveCount = 3;
        int totalNeededZeroTickets = 1;

        void Describe(Fields& field);
    };
    struct LevelInfo : AdPlacementConfig {
        // Compared with the campaign levels begun since the last win or used reward.
        int totalNeededContinueLoses = 3;

        void Describe(Fields& field);
    };
    struct ContinueWithExtraMove : AdPlacementConfig {
        int extraMoves = 2;
        int totalNeededLosses = 5;

        void Describe(Fields& field);
    };
    struct DoubleLevelReward : AdPlacementConfig {
        int totalNeededWins = 4;

        void Describe(Fields& field);
    };
    struct MapEnteringInterstitial : AdPlacementConfig {
        int totalNeededTransitions = 5;

        void Describe(Fields& field);
    };
    struct TimeBased : AdPlacementConfig {
        int availabilityGapDuration = 7200;  // seconds
        std::vector<SelectableReward> rewards{{"CoinReward", 300}};

        void Describe(Fields& field);
    };

    void Describe(Fields& field);
    // The caller owns the result. The placements copy the values they need, so these settings may
    // go away or change afterwards without touching them.
    std::vector<std::unique_ptr<BrisquelAdvertisementPlacement>> CreatePlacements() const;

    LifePopup lifePopupConfig;
    TicketsPopup ticketsPopupConfig;
    LevelInfo levelInfoConfig;
    AdPlacementConfig luckySpinnerConfig;
    AdPlacementConfig luckySpinnerNativeAdConfig;
    ContinueWithExtraMove continueWithExtraMoveConfig;
    DoubleLevelReward doubleLevelRewardConfig;
    MapEnteringInterstitial mapEnteringInterstitalConfig;
    TimeBased mainMenuConfig;
    TimeBased taskPopupAdConfig;
};
