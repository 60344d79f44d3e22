/*
 * Keeps the server's latest answer about the player's invitations and works out from it which
 * goals are reached, which prizes wait and how many friends are new. Initialize takes a full
 * answer and makes the center ready; Update later refreshes just the friends and the claimed
 * goals. Unlocking is separate and depends on the player's level, so IsAvailable needs both. The
 * statuses are computed from the data on request, so a new answer shows at the next call. The time
 * of unlocking and the number of friends already seen are stored between runs.
 */
#include "social/ReferralCenter.h"

#include <algorithm>

#include "economy/GameProfiler.h"
#include "economy/RewardConversionUtility.h"
#include "foundation/base/Authored.h"
#include "foundation/base/DeviceClock.h"
#include "kit/ValueType.h"

const Named<SettingsConfigurer<ReferralCenterSettings>, AuthoredConfiguration> named("ReferralCenterConfigurrer");

namespace {

// As a FileTime; 0 means that it was not unlocked yet.
const PersistentLong unlockedTime("ReferralCenterUnlockedTime");
// A negative number means that there is no count to compare with, and the next Initialize takes
// the friends it finds as seen.
const PersistentInt lastReferredPlayerCount("ReferralMarketing_LastReferredPlayerCount");

}  // namespace

void ReferralPrizeAuthoredData::Describe(Fields& field) {
    field("goalId", goalId);
    field("referredPlayerRequire", referredPlayerRequire);
    field("rewards", rewards);
    field("rewardIcon", rewardIcon);
    field("description", description);
}

void ReferralCenterSettings::Describe(Fields& field) {
    field("maxReferralGoal", maxReferralGoal);
    field("autoUpdateIntervalTime", autoUpdateIntervalTime);
    field("unlockingLevelIndex", unlockingLevelIndex);
    field("authoredPrizes", authoredPrizes);
    field("welcome", welcome);
    field("endGameActive", endGameActive);
    field("endGamePassive", endGamePassive);
    field("freeLife", freeLife);
    field("shopActive", shopActive);
    field("shopPassive", shopPassive);
}

void ReferredPlayer::Describe(Fields& field) {
    field("globalUniqueId", globalUniqueId);
    field("deviceId", deviceId);
    field("name", name);
}

void ReferralData::GoalPrize::Prize::Describe(Fields& field) { field("rewards", rewards); }

void ReferralData::GoalPrize::Describe(Fields& field) {
    field("goalId", goalId);
    field("reward", reward);
}

void ReferralData::Describe(Fields& field) {
    // The same key as ReferralData::Needed, so the two have to change together.
    field("my_referral_code", myReferralCode);
    field("referral_code_invited_with", referralCodeInvitedWith);
    field("claimed_goal_prizes", claimedGoalPrizes);
    field("referred_players", referredPlayers);
    field("goal_prize", goalPrizes);
}

ReferralCenter::ReferralCenter(const ReferralCenterSettings& newSettings, Question<bool> isInCampaign)
    : settings(newSettings) {
    // Here settings is the member, which outlives the segments because it is declared before them;
    // the parameter may be a temporary. The order matters too, as GetSegment and
    // GetSegmentNameByTag return the first match.
    segments.push_back(std::make_unique<EndGameActiveShareSegment>(*this, settings.endGameActive, isInCampaign));
    segments.push_back(std::make_unique<EndGamePassiveShareSegment>(*this, settings.endGamePassive, isInCampaign));
    segments.push_back(std::make_unique<FreeLifeShareSegment>(*this, settings.freeLife));
    segments.push_back(std::make_unique<ShopActiveShareSegment>(*this, settings.shopActive));
    segments.push_back(std::make_unique<ShopPassiveShareSegment>(*this, settings.shopPassive));
}

// --- When it begins

void ReferralCenter::CheckLevel() {
    // isUnlocked is not stored, so a player who is far enough is unlocked again in each run, with
    // the event. Within a run the flag stops further calls from here.
    if (!isUnlocked && Profile().LastUnlockedLevel() >= settings.unlockingLevelIndex) Unlock();
}

void ReferralCenter::Unlock() {
    isUnlocked = true;
    // Set once, so that later runs keep the time of the first unlocking.
    if (unlockedTime.Get() == 0) unlockedTime.Set(UtcNow().FileTime());
    Events().Propagate(ReferralCenterUnlockedEvent(), this);
}

DateTime ReferralCenter::UnlockedTime() const {
    const std::int64_t time = unlockedTime.Get();
    return time == 0 ? DateTime::Latest() : DateTime::FromFileTime(time);
}

// --- What the server says

void ReferralCenter::Initialize(const ReferralData& newData) {
    // Has to come first: the steps below read it, and so does SetNewReferredPlayersChecked.
    data = newData;
    // A missing code and an empty one both mean that none was entered.
    isReferralCodeUsed = !data.referralCodeInvitedWith.value_or("").empty();
    // The server's counts replace the authored ones.
    for (const ReferralData::GoalPrize& sent : data.goalPrizes)
        for (ReferralPrizeAuthoredData& prize : settings.authoredPrizes)
            for (SelectableReward& reward : prize.rewards)
                for (const SelectableReward& sentReward : sent.reward.rewards)
                    if (prize.goalId == sent.goalId && reward.reward == sentReward.reward)
                        reward.count = sentReward.count;
    if (lastReferredPlayerCount.Get(-1) < 0) SetNewReferredPlayersChecked();  // they joined before he could see it
    // Set before the event, so that its listeners already find the center initialized.
    isInitialized = true;
    Events().Propagate(ReferralCenterInitializedEvent(), this);
}

void ReferralCenter::Update(const ReferralData& newData) {
    data.referredPlayers = newData.referredPlayers;
    data.claimedGoalPrizes = newData.claimedGoalPrizes;
}

// The friends in a restored game are not new.
void ReferralCenter::OnGameRestored() { lastReferredPlayerCount.Set(-1); }

int ReferralCenter::NewReferredPlayersCount() const {
    // The lower bound keeps a stored -1 from counting as a friend: with 3 friends the result is 3,
    // not 4. If the list has become shorter than the stored count, the result is negative, which
    // HasNewReferredPlayer takes as none.
    return static_cast<int>(data.referredPlayers.size()) - std::max(lastReferredPlayerCount.Get(), 0);
}

void ReferralCenter::SetNewReferredPlayersChecked() const {
    lastReferredPlayerCount.Set(static_cast<int>(data.referredPlayers.size()));
}

// --- Goals

float ReferralCenter::Progress() const {
    // With a last goal of 5, one friend gives 0, three give 2 / 4 = 0.5 and five give 1. The
    // result is not clamped: no friends give -0.25, and seven give 1.5. The bound on the divisor
    // avoids a division by zero when the last goal is 1.
    return (static_cast<float>(data.referredPlayers.size()) - 1) /
           static_cast<float>(std::max(settings.maxReferralGoal - 1, 1));
}

Ptr<const ReferralPrizeAuthoredData> ReferralCenter::PrizeOf(int goalId) const {
    const auto found = std::ranges::find(settings.authoredPrizes, goalId, &ReferralPrizeAuthoredData::goalId);
    // Points into the settings' vector, so it holds only as long as that vector is not resized or
    // replaced.
    return found == settings.authoredPrizes.end() ? nullptr : &*found;
}

ReferralGoalPrizeStatus ReferralCenter::GetReferralGoalPrizeStatus(int goalId) const {
    const std::vector<int>& claimed = data.claimedGoalPrizes;
    // Checked first, so that a claimed goal stays claimed even if it has no authored prize or the
    // number of friends has dropped.
    if (std::ranges::find(claimed, goalId) != claimed.end()) return ReferralGoalPrizeStatus::Claimed;
    const Ptr<const ReferralPrizeAuthoredData> prize = PrizeOf(goalId);
    // A goal without an authored prize counts as not reached. A prize that requires 3 friends is
    // reached with the third.
    const bool isReached = prize && prize->referredPlayerRequire <= static_cast<int>(data.referredPlayers.size());
    return isReached ? ReferralGoalPrizeStatus::NotClaimed : ReferralGoalPrizeStatus::NotReach;
}

bool ReferralCenter::HasUnclaimedReward() const {
    // Before the first answer the claimed goals are not known, so no prize is reported.
    return isInitialized &&
           std::ranges::any_of(settings.authoredPrizes, [this](const ReferralPrizeAuthoredData& prize) {
               return GetReferralGoalPrizeStatus(prize.goalId) == ReferralGoalPrizeStatus::NotClaimed;
           });
}

void ReferralCenter::SetGoalPrizeClaimed(int goalId) {
    std::vector<int>& claimed = data.claimedGoalPrizes;
    // Keeps a goal from being listed twice. The entry lasts until the next Update or Initialize,
    // which put the server's list in its place.
    if (std::ranges::find(claimed, goalId) != claimed.end()) return;
    claimed.push_back(goalId);
    std::ranges::sort(claimed);
}

RewardList ReferralCenter::GetGoalReferralReward(int goalId) const {
    const Ptr<const ReferralPrizeAuthoredData> prize = PrizeOf(goalId);
    // After Initialize these are the server's counts where it sent some, and the authored ones
    // elsewhere. An unknown goal gives an empty list.
    return prize ? RewardConversionUtility::GetRewards(prize->rewards) : RewardList();
}

std::string ReferralCenter::GetSegmentNameByTag(std::string_view tag) const {
    for (const auto& segment : segments)
        if (!tag.empty() && segment->Tag() == tag) return segment->Name();
    return "None";
}
