#pragma once

#include <string>

#include "economy/Reward.h"

// --- Into the player's profile

struct CoinReward : RewardKind<CoinReward> {
    using RewardKind::RewardKind;
    void Apply() override;
};
struct KeyReward : RewardKind<KeyReward> {
    using RewardKind::RewardKind;
    void Apply() override;
};
struct LifeReward : RewardKind<LifeReward> {  // up to the capacity
    using RewardKind::RewardKind;
    void Apply() override;
};
struct InfiniteLifeReward : RewardKind<InfiniteLifeReward, InfiniteReward> {
    using RewardKind::RewardKind;
    void Apply() override;
};

struct DoubleBombBoosterReward : RewardKind<DoubleBombBoosterReward> {
    using RewardKind::RewardKind;
    void Apply() override;
};
struct RainbowBoosterReward : RewardKind<RainbowBoosterReward> {
    using RewardKind::RewardKind;
    void Apply() override;
};
struct TntRainbowBoosterReward : RewardKind<TntRainbowBoosterReward> {
    using RewardKind::RewardKind;
    void Apply() override;
};
struct InfiniteDoubleBombBoosterReward : RewardKind<InfiniteDoubleBombBoosterReward, InfiniteReward> {
    using RewardKind::RewardKind;
    void Apply() override;
};
struct InfiniteRainbowBoosterReward : RewardKind<InfiniteRainbowBoosterReward, InfiniteReward> {
    using RewardKind::RewardKind;
    void Apply() override;
};
struct InfiniteTntRainbowBoosterReward : RewardKind<InfiniteTntRainbowBoosterReward, InfiniteReward> {
    using RewardKind::RewardKind;
    void Apply() override;
};
struct AllBoostersReward : RewardKind<AllBoostersReward>, DecomposableReward {  // `count` of each
    using RewardKind::RewardKind;
    void Apply() override;
    RewardList Decompose() const override;
};

struct HammerPowerUpReward : RewardKind<HammerPowerUpReward> {
    using RewardKind::RewardKind;
    void Apply() override;
};
struct BroomPowerUpReward : RewardKind<BroomPowerUpReward> {
    using RewardKind::RewardKind;
    void Apply() override;
};
struct HandPowerUpReward : RewardKind<HandPowerUpReward> {
    using RewardKind::RewardKind;
    void Apply() override;
};

// --- Into other features (RewardReceivers.h)

struct DoubleCoinReward : RewardKind<DoubleCoinReward> {  // of the level that has just ended
    using RewardKind::RewardKind;
    void Apply() override;
};
struct SeasonPassBadgeReward : RewardKind<SeasonPassBadgeReward> {  // nothing without a season pass
    using RewardKind::RewardKind;
    void Apply() override;
};

class MapItemReward : public Reward {
  public:
    struct MapItemRewardData {
        std::string mapId;
        int mapItemId = -1;
        int targetStateIndex = 0;

        void Describe(Fields& field);
    };

    MapItemReward() : Reward(1) {}
    explicit MapItemReward(std::vector<MapItemRewardData> data) : Reward(1), mapItemsRewardData(std::move(data)) {}
    void ReadFrom(const SelectableReward& description) override;
    void Describe(Fields& field) override;

    std::vector<MapItemRewardData> mapItemsRewardData;
};
struct MapItemStateReward : RewardKind<MapItemStateReward, MapItemReward> {  // never back to an earlier state
    using RewardKind::RewardKind;
    void Apply() override;
};

struct CharacterSkinReward : RewardKind<CharacterSkinReward> {
    CharacterSkinReward() : RewardKind(1) {}
    explicit CharacterSkinReward(std::string id) : RewardKind(1), characterSkinId(std::move(id)) {}
    void Apply() override;
    void ReadFrom(const SelectableReward& description) override;
    void Describe(Fields& field) override;

    std::string characterSkinId;
};
struct UserAvatarReward : RewardKind<UserAvatarReward> {  // owned, not put on
    UserAvatarReward() : RewardKind(1) {}
    explicit UserAvatarReward(std::string id) : RewardKind(1), userAvatarId(std::move(id)) {}
    void Apply() override;
    void ReadFrom(const SelectableReward& description) override;
    void Describe(Fields& field) override;

    std::string userAvatarId;
};

// --- Nothing, or several rewards as one

struct EmptyReward : RewardKind<EmptyReward> {
    using RewardKind::RewardKind;
    void Apply() override {}
};
struct ComplexReward : RewardKind<ComplexReward>, DecomposableReward {
    ComplexReward() : RewardKind(1) {}
    explicit ComplexReward(RewardList members);
    void Apply() override;  // in order; if one fails, that is logged and the others are still given
    RewardList Decompose() const override;

    std::vector<std::shared_ptr<Reward>> rewards;  // shared with its clones
};
