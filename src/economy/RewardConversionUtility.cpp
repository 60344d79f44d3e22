#include "economy/RewardConversionUtility.h"

#include <array>
#include <fmt/format.h>
#include <stdexcept>

#include "kit/ValueType.h"

namespace {

const std::array<const Type*, 3>& PowerUpRewards() {
    static const std::array types = {&TypeOf<HammerPowerUpReward>(), &TypeOf<BroomPowerUpReward>(),
                                     &TypeOf<HandPowerUpReward>()};
    return types;
}

template <class Kind>
std::unique_ptr<Reward> Make(int value) {
    return std::make_unique<Kind>(value);
}

struct ServerName {
    std::string_view name;
    std::unique_ptr<Reward> (*make)(int value);
};

constexpr ServerName ServerNames[] = {
    {"coin", Make<CoinReward>},
    {"hammer", Make<HammerPowerUpReward>},
    {"broom", Make<BroomPowerUpReward>},
    {"hand", Make<HandPowerUpReward>},
    {"doubleBomb", Make<DoubleBombBoosterReward>},
    {"rainbow", Make<RainbowBoosterReward>},
    {"tntRainbow", Make<TntRainbowBoosterReward>},
    {"infiniteLife", Make<InfiniteLifeReward>},
    {"infiniteDoubleBomb", Make<InfiniteDoubleBombBoosterReward>},
    {"infiniteRainbow", Make<InfiniteRainbowBoosterReward>},
    {"infiniteTntRainbow", Make<InfiniteTntRainbowBoosterReward>},
    {"seasonPassBadge", Make<SeasonPassBadgeReward>},
};

}  // namespace

RewardList RewardConversionUtility::GetRewards(std::span<const SelectableReward> rewards) {
    RewardList made;
    for (const SelectableReward& reward : rewards) made.push_back(reward.GetReward());
    return made;
}

Booster RewardConversionUtility::GetBoosterIndexFromRewardType(const Type& boosterRewardType) {
    if (boosterRewardType == TypeOf<DoubleBombBoosterReward>()) return Booster::DoubleBomb;
    if (boosterRewardType == TypeOf<RainbowBoosterReward>()) return Booster::Rainbow;
    if (boosterRewardType == TypeOf<TntRainbowBoosterReward>()) return Booster::TntRainbow;
    throw std::invalid_argument(fmt::format("{} is no booster's reward", boosterRewardType.FullName()));
}

const Type& RewardConversionUtility::GetPowerUpRewardTypeFromPowerUpIndex(PowerUp powerUp) {
    return *PowerUpRewards().at(int(powerUp));
}

void ServerReward::Describe(Fields& field) {
    field("name", name);
    field("value", value);
}

RewardList RewardParsingUtilities::ConvertToRewards(std::span<const ServerReward> serverRewards) {
    RewardList made;
    for (const ServerReward& reward : serverRewards)
        for (const ServerName& known : ServerNames)
            if (known.name == reward.name) made.push_back(known.make(reward.value));
    return made;
}
