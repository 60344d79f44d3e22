/*
 * Offers rewards for sharing the player's code and limits them with a count stored under each
 * segment's name. IsAvailable combines the authored switch, the referral center, a condition that
 * subclasses can override, and the quota. Share makes the reward first and opens the ShareMenu.
 * Once the sharing is confirmed, it takes one from the quota, gives the reward and lets the
 * subclass reset its state, all before the caller is told.
 */
#include "social/ShareSegment.h"

#include "economy/GameProfiler.h"
#include "economy/RewardReceivers.h"
#include "economy/shop/PurchaseEvents.h"
#include "foundation/base/DeviceClock.h"
#include "foundation/base/KeyValueStore.h"
#include "kit/Log.h"
#include "kit/ValueType.h"
#include "social/ReferralCenter.h"

namespace {

// The local day without the time, so the quota refills at the player's own midnight.
DateTime Today() { return {UtcNow().ToLocal().Date()}; }

// Doubles the coins of a won level. The player may have left that level by the time the sharing is confirmed; then the
// coins are added directly.
struct DoubledLevelCoins : DoubleCoinReward {
    explicit DoubledLevelCoins(int levelCoins) : DoubleCoinReward(1), levelCoins(levelCoins) {}
    void Apply() override { level ? level->DoubleTheLevelReward() : CoinReward(levelCoins).Apply(); }

    const Ref<LevelRewardReceiver> level = ServiceLocator::Find<LevelRewardReceiver>();
    const int levelCoins;
};

}  // namespace

void ShareSegmentAuthoredData::Describe(Fields& field) {
    field("isEnable", isEnable);
    field("tag", tag);
    field("isLimited", isLimited);
    field("dailyQuota", dailyQuota);
    field("reward", reward);
    field("threshold", threshold);
}

// `reward` is declared before `data` and is bound first, which works because binding a reference
// reads nothing. `name` must stay declared ahead of the two stored values, whose keys are built
// from it, such as "FreeLifeShareSegment_availableCount".
ShareSegment::ShareSegment(const ReferralCenter& referralCenter, const ShareSegmentAuthoredData& data,
                           std::string_view name)
    : reward(this->data.reward),
      data(data),
      referralCenter(referralCenter),
      name(name),
      storedQuota(this->name + "_availableCount"),
      storedDate(this->name + "_lastTimeShared") {}

bool ShareSegment::IsAvailable() const {
    // Must come before the quota check, or a count used up yesterday would still refuse today.
    TryRecharge();
    return data.isEnable && referralCenter.IsAvailable() && referralCenter.Progress() < 1 &&
           IsInternalConditionsSatisfied() && HaveDailyQuota();
}

// Refills the quota on any other day, even on an earlier one: the clock may have been ahead.
void ShareSegment::TryRecharge() const {
    DateTime last;
    // With a quota of 3, a stored 1 from yesterday becomes 3 again, while a 1 from today stays. A
    // date that cannot be read refills nothing.
    if (storedQuota.Get(data.dailyQuota) < data.dailyQuota && DateTime::FromText(storedDate.Get(), last) &&
        Today() != last)
        storedQuota.Set(data.dailyQuota);
}

void ShareSegment::Share(Delegate<const Reward&> onShareSucceed, Delegate<> onShareFailed) {
    // Callers ask IsAvailable first: a refused call is only logged, and neither delegate runs.
    if (!IsAvailable()) return LogError("ShareSegment isn't available but still trying to share");
    // Shared, not unique, because the lambda that holds it has to be copyable. The same object is
    // later applied and passed to the caller.
    const std::shared_ptr<Reward> given = MakeReward();
    const auto end = [this, given, onShareSucceed, onShareFailed](bool isShared) {
        if (!isShared) return onShareFailed();
        OnShared(*given);
        onShareSucceed(*given);
    };
    ServiceLocator::Find<ShareMenu>().Open(referralCenter.ReferralCode() + data.tag, *this, !As<EmptyReward>(*given),
                                           {*this, end});
}

void ShareSegment::OnShared(Reward& given) {
    KeyValues().Together([&] {
        // Nothing stored counts as a full quota, so the first share out of 3 stores 2. Unlimited
        // segments count down too, but HaveDailyQuota ignores their number.
        storedQuota.Set(storedQuota.Get(data.dailyQuota) - 1);
        storedDate.Set(Today().DateText());
        given.Apply();
    });
    ResetInternalState();
}

ShopActiveShareSegment::ShopActiveShareSegment(const ReferralCenter& center, const ShareSegmentAuthoredData& data)
    : ShareSegment(center, data, "ShopActiveShareSegment") {
    Events().Register(*this);
}

void ShopActiveShareSegment::OnEvent(const GameEvent& event, Ptr<Living>) {
    playerHasPurchased = bool(As<PurchaseSuccessEvent>(event));
}

bool ShopActiveShareSegment::IsInternalConditionsSatisfied() const {
    // The threshold itself still counts as short of coins: at 100, a player with 100 coins
    // qualifies and one with 101 does not.
    return !playerHasPurchased && Profile().CoinCount() <= data.threshold;
}

std::unique_ptr<Reward> EndGamePassiveShareSegment::MakeReward() const {
    std::unique_ptr<Reward> made = ShareSegment::MakeReward();
    // Only a doubling reward is replaced, since it needs the coins of the level scored last;
    // others pass through unchanged.
    if (As<DoubleCoinReward>(*made)) made = std::make_unique<DoubledLevelCoins>(levelCoins);
    return made;
}

void EndGameActiveShareSegment::OnCampaignLevelEnded(LevelResult result) {
    if (result == LevelResult::Lose) {
        ++losses;
        return;
    }
    // With a threshold of 3, three losses and then a win set the flag. A second win right after
    // compares 0 with 3 and clears it.
    hasLostOften = losses >= data.threshold;
    losses = 0;
}
