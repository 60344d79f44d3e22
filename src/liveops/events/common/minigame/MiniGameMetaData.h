#pragma once

#include "economy/SelectableReward.h"
#include "liveops/core/LiveEvent.h"

// What the data of all puzzles have in common. Those are events that are played in a lobby of their own, with pins or
// pickaxes that won levels bring.
struct MiniGameMetaData : BrisquelEventMetaData {
    void Describe(Fields& field) override;

    bool hasLastChance = false;  // what the player has left may still be used after the end
};

// Of a puzzle in which something can still be done with what the player has left, or nothing. One that is solved plays
// on: its finished screen can be seen until the end.
Standing StandingOfMiniGame(const MiniGameMetaData& data, bool isAnythingLeft);

// What a level of a puzzle gives, as data say it.
struct MiniGameRewardContainer {
    RewardList GetRewards() const;
    void Describe(Fields& field);

    std::vector<SelectableReward> rewards;
};
