#pragma once

#include <span>
#include <string>

#include "economy/SelectableReward.h"
#include "kit/Type.h"

// Between rewards and the other ways in which the game and its server name them.
namespace RewardConversionUtility {

RewardList GetRewards(std::span<const SelectableReward> rewards);
// Throw for what is no booster's reward and no power-up's index.
int GetBoosterIndexFromRewardType(const Type& boosterRewardType);
const Type& GetPowerUpRewardTypeFromPowerUpIndex(int powerupIndex);

}  // namespace RewardConversionUtility

// A reward in the server's short form: {"name": "hammer", "value": 2}.
struct ServerReward {
    std::string name;
    int value = 0;

    void Describe(Fields& field);
};

namespace RewardParsingUtilities {

RewardList ConvertToRewards(std::span<const ServerReward> serverRewards);  // without those of unknown names

}  // namespace RewardParsingUtilities
