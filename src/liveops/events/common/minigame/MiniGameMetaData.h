#pragma once

#include "economy/SelectableReward.h"
#include "liveops/core/LiveEvent.h"

// What the data of all puzzles have in common. A puzzle is an event that is played in its own lobby, with pins or
// pickaxes that won levels bring.
struct MiniGameMetaData : BrisquelEventMetaData {
    void Describe(Fields& field) override;

    bool hasLastChance = false;  // what the player has left may still be used after the end
};

// `isAnythingLeft` says whether the player can still use what he has left. A solved puzzle still counts as playing, so
// that its finished screen can be seen until the end.
Standing StandingOfMiniGame(const MiniGameMetaData& data, bool isAnythingLeft);

// The rewards for a level of a puzzle, as the server sends them.
struct MiniGameRewardContainer {
    RewardList GetRewards() const;
    void Describe(Fields& field);

    std::vector<SelectableReward> rewards;
};
