#pragma once

#include <span>
#include <string>

#include "board/engine/Booster.h"
#include "economy/PowerUp.h"
#include "economy/SelectableReward.h"
#include "kit/Type.h"

// Converts between rewards and the other names that the game and its server have for them.
namespace RewardConversionUtility {

RewardList GetRewards(std::span<const SelectableReward> rewards);
Booster GetBoosterIndexFromRewardType(const Type& boosterRewardType);  // throws if it is no booster's reward
const Type& GetPowerUpRewardTypeFromPowerUpIndex(PowerUp powerUp);

}  // namespace RewardConversionUtility

// A reward in the server's short form: {"name": "hammer", "value": 2}.
struct ServerReward {
    std::string name;
    int value = 0;

    void Describe(Fields& field);
};

namespace RewardParsingUtilities {

RewardList ConvertToRewards(std::span<const ServerReward> serverRewards);  // skips unknown names

}  // namespace RewardParsingUtilities
