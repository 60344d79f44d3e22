#include "economy/RegisterEconomyTypes.h"

#include "economy/GameProfiler.h"
#include "economy/Rewards.h"
#include "kit/Type.h"

void RegisterEconomyTypes(Types& types) {
    types.Add<GameProfilerConfigurer, AuthoredConfiguration>("GameProfilerConfigurer");

    // Authored data and the server call rewards by these names.
    types.Add<CoinReward, Reward>("CoinReward");
    types.Add<KeyReward, Reward>("KeyReward");
    types.Add<LifeReward, Reward>("LifeReward");
    types.Add<InfiniteLifeReward, Reward>("InfiniteLifeReward");
    types.Add<DoubleBombBoosterReward, Reward>("DoubleBombBoosterReward");
    types.Add<RainbowBoosterReward, Reward>("RainbowBoosterReward");
    types.Add<TntRainbowBoosterReward, Reward>("TntRainbowBoosterReward");
    types.Add<InfiniteDoubleBombBoosterReward, Reward>("InfiniteDoubleBombBoosterReward");
    types.Add<InfiniteRainbowBoosterReward, Reward>("InfiniteRainbowBoosterReward");
    types.Add<InfiniteTntRainbowBoosterReward, Reward>("InfiniteTntRainbowBoosterReward");
    types.Add<AllBoostersReward, Reward>("AllBoostersReward");
    types.Add<HammerPowerUpReward, Reward>("HammerPowerUpReward");
    types.Add<BroomPowerUpReward, Reward>("BroomPowerUpReward");
    types.Add<HandPowerUpReward, Reward>("HandPowerUpReward");
    types.Add<DoubleCoinReward, Reward>("DoubleCoinReward");
    types.Add<SeasonPassBadgeReward, Reward>("SeasonPassBadgeReward");
    types.Add<MapItemStateReward, Reward>("MapItemStateReward");
    types.Add<CharacterSkinReward, Reward>("CharacterSkinReward");
    types.Add<UserAvatarReward, Reward>("UserAvatarReward");
    types.Add<EmptyReward, Reward>("EmptyReward");
    types.Add<ComplexReward, Reward>("ComplexReward");
}
