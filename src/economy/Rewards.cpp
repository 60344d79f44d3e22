#include "economy/Rewards.h"

#include <algorithm>
#include <exception>
#include <fmt/format.h>
#include <iterator>

#include "economy/BoostersManager.h"
#include "economy/GameProfiler.h"
#include "economy/MapItemValues.h"
#include "economy/RewardReceivers.h"
#include "economy/SelectableReward.h"
#include "foundation/base/DeviceClock.h"
#include "kit/Log.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<CoinReward, Reward> namedCoinReward("CoinReward");
const Named<KeyReward, Reward> namedKeyReward("KeyReward");
const Named<LifeReward, Reward> namedLifeReward("LifeReward");
const Named<InfiniteLifeReward, Reward> namedInfiniteLifeReward("InfiniteLifeReward");
const Named<DoubleBombBoosterReward, Reward> namedDoubleBombBoosterReward("DoubleBombBoosterReward");
const Named<RainbowBoosterReward, Reward> namedRainbowBoosterReward("RainbowBoosterReward");
const Named<TntRainbowBoosterReward, Reward> namedTntRainbowBoosterReward("TntRainbowBoosterReward");
const Named<InfiniteDoubleBombBoosterReward, Reward> namedInfiniteDoubleBombBoosterReward(
    "InfiniteDoubleBombBoosterReward");
const Named<InfiniteRainbowBoosterReward, Reward> namedInfiniteRainbowBoosterReward("InfiniteRainbowBoosterReward");
const Named<InfiniteTntRainbowBoosterReward, Reward> namedInfiniteTntRainbowBoosterReward(
    "InfiniteTntRainbowBoosterReward");
const Named<AllBoostersReward, Reward> namedAllBoostersReward("AllBoostersReward");
const Named<HammerPowerUpReward, Reward> namedHammerPowerUpReward("HammerPowerUpReward");
const Named<BroomPowerUpReward, Reward> namedBroomPowerUpReward("BroomPowerUpReward");
const Named<HandPowerUpReward, Reward> namedHandPowerUpReward("HandPowerUpReward");
const Named<DoubleCoinReward, Reward> namedDoubleCoinReward("DoubleCoinReward");
const Named<SeasonPassBadgeReward, Reward> namedSeasonPassBadgeReward("SeasonPassBadgeReward");
const Named<MapItemStateReward, Reward> namedMapItemStateReward("MapItemStateReward");
const Named<CharacterSkinReward, Reward> namedCharacterSkinReward("CharacterSkinReward");
const Named<UserAvatarReward, Reward> namedUserAvatarReward("UserAvatarReward");
const Named<EmptyReward, Reward> namedEmptyReward("EmptyReward");
const Named<ComplexReward, Reward> namedComplexReward("ComplexReward");

namespace {

template <class Receiver, class Give>
void GiveTo(const Reward& reward, Give give) {
    if (ServiceLocator::Has<Receiver>())
        give(ServiceLocator::Find<Receiver>());
    else
        LogError(fmt::format("{} is lost: the service that takes it is not registered", TypeOf(reward).FullName()));
}

// Never negative, as that would take something from the player.
int CountToGive(const Reward& reward) {
    if (reward.count < 0)
        LogError(fmt::format("{} gives nothing: its count is {}", TypeOf(reward).ShortName(), reward.count));
    return std::max(reward.count, 0);
}

}  // namespace

void CoinReward::Apply() { Profile().ChangeCoin(CountToGive(*this), "FromReward"); }
void KeyReward::Apply() { Profile().AddKey(count); }
void LifeReward::Apply() { Profile().AddLifeCount(CountToGive(*this)); }
void InfiniteLifeReward::Apply() {
    if (count > 0) ServiceLocator::Find<LifeManager>().AddInfiniteLifeSecond(NowTimeUnix(), DurationTime());
}

void DoubleBombBoosterReward::Apply() { Boosters().AddBooster(Booster::DoubleBomb, CountToGive(*this)); }
void RainbowBoosterReward::Apply() { Boosters().AddBooster(Booster::Rainbow, CountToGive(*this)); }
void TntRainbowBoosterReward::Apply() { Boosters().AddBooster(Booster::TntRainbow, CountToGive(*this)); }
void InfiniteDoubleBombBoosterReward::Apply() {
    Boosters().AddInfiniteBooster(Booster::DoubleBomb, 60 * CountToGive(*this));
}
void InfiniteRainbowBoosterReward::Apply() { Boosters().AddInfiniteBooster(Booster::Rainbow, 60 * CountToGive(*this)); }
void InfiniteTntRainbowBoosterReward::Apply() {
    Boosters().AddInfiniteBooster(Booster::TntRainbow, 60 * CountToGive(*this));
}

void AllBoostersReward::Apply() {
    for (const auto& [booster, name] : NamesOf(Booster())) Boosters().AddBooster(booster, CountToGive(*this));
}

RewardList AllBoostersReward::Decompose() const {
    RewardList parts;
    parts.push_back(std::make_unique<RainbowBoosterReward>(count));
    parts.push_back(std::make_unique<TntRainbowBoosterReward>(count));
    parts.push_back(std::make_unique<DoubleBombBoosterReward>(count));
    return parts;
}

void HammerPowerUpReward::Apply() { Profile().ChangePowerupCount(PowerUp::Hammer, CountToGive(*this)); }
void BroomPowerUpReward::Apply() { Profile().ChangePowerupCount(PowerUp::Broom, CountToGive(*this)); }
void HandPowerUpReward::Apply() { Profile().ChangePowerupCount(PowerUp::Hand, CountToGive(*this)); }

void DoubleCoinReward::Apply() {
    GiveTo<LevelRewardReceiver>(*this, [](auto& level) { level.DoubleTheLevelReward(); });
}

void SeasonPassBadgeReward::Apply() {
    if (ServiceLocator::Has<SeasonPassBadgeReceiver>())
        ServiceLocator::Find<SeasonPassBadgeReceiver>().IncreaseBadgeCount(CountToGive(*this));
}

void MapItemReward::ReadFrom(const SelectableReward& description) {
    for (const SelectableReward::MapItemRewardConfig& item : description.mapItemRewardConfigs)
        mapItemsRewardData.push_back({item.mapId, item.mapItemId, item.targetStateIndex});
}

void MapItemReward::Describe(Fields& field) {
    Reward::Describe(field);
    field("mapItemsRewardData", mapItemsRewardData);
}
void MapItemReward::MapItemRewardData::Describe(Fields& field) {
    field("mapId", mapId);
    field("mapItemId", mapItemId);
    field("targetStateIndex", targetStateIndex);
}

void MapItemStateReward::Apply() {
    for (const MapItemRewardData& item : mapItemsRewardData) {
        const PersistentInt state = MapItemValues::State(item.mapId, item.mapItemId);
        if (state.Get() < item.targetStateIndex) state.Set(item.targetStateIndex);
    }
}

void CharacterSkinReward::Apply() {
    GiveTo<CharacterSkinReceiver>(*this, [this](auto& skins) { skins.CollectCharacterSkin(characterSkinId); });
}
void CharacterSkinReward::ReadFrom(const SelectableReward& description) {
    characterSkinId = description.characterSkinRewardConfig.characterSkinId;
}
void CharacterSkinReward::Describe(Fields& field) {
    RewardKind::Describe(field);
    field("characterSkinId", characterSkinId);
}

void UserAvatarReward::Apply() {
    GiveTo<UserAvatarReceiver>(*this, [this](auto& avatars) { avatars.CollectUserAvatar(userAvatarId); });
}
void UserAvatarReward::ReadFrom(const SelectableReward& description) {
    userAvatarId = description.userAvatarRewardConfig.userAvatarId;
}
void UserAvatarReward::Describe(Fields& field) {
    RewardKind::Describe(field);
    field("userAvatarId", userAvatarId);
}

ComplexReward::ComplexReward(RewardList members)
    : RewardKind(1), rewards(std::make_move_iterator(members.begin()), std::make_move_iterator(members.end())) {}

void ComplexReward::Apply() {
    for (const auto& reward : rewards) try {
            reward->Apply();
        } catch (const std::exception& failure) {
            LogError(fmt::format("{} could not be given: {}", TypeOf(*reward).FullName(), failure.what()));
        }
}

RewardList ComplexReward::Decompose() const {
    RewardList parts;
    for (const auto& reward : rewards) {
        if (const Ptr<const DecomposableReward> compound = As<DecomposableReward>(*reward))
            std::ranges::move(compound->Decompose(), std::back_inserter(parts));
        else
            parts.push_back(reward->Clone());
    }
    return parts;
}
