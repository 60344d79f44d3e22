/*
 * Shows a row of day boxes, opens the pending ones in turn and then hands the sparks on. Setup
 * fills the boxes first, then sets each as open or locked, and starts the routine that unlocks the
 * pending days. The order matters, as filling a box scales its rewards to zero and opening it
 * gives them their size. Even with nothing pending, the routine ends with onBoxUnlock, so the
 * month's bar still moves.
 */
#include "economy/view/dailyreward/DailyRewardWeeklyRewardsPresentation.h"

#include "economy/dailyreward/DailyRewardRewardHandler.h"
#include "kit/ValueType.h"
#include "runtime/interface/Layout.h"
#include "runtime/motion/Tween.h"
#include "ui/rewards/RewardPresentationFactory.h"

const Named<DailyRewardWeeklyRewardPresenter, Base> namedBox(
    "Zoror3.DailyReward.Presentation.DailyRewardWeeklyRewardPresenter");
const Named<DailyRewardWeeklyRewardsPresentation, Base> namedRow(
    "Zoror3.DailyReward.Presentation.DailyRewardWeeklyRewardsPresentation");

namespace {

constexpr float ANIMATIONS_DURATION = 0.5f;
constexpr float REWARD_SCALE = 0.5f;

}  // namespace

void DailyRewardWeeklyRewardPresenter::Setup(const RewardList& rewards, int dayIndex) {
    constexpr int LastDayOfTheWeek = 6;
    const RewardPresentationType look =
        dayIndex == LastDayOfTheWeek ? RewardPresentationType::OnOverValue : RewardPresentationType::BottomValue;
    for (const std::unique_ptr<Reward>& reward : rewards) {
        // A plus goes before each reward but the first, so three rewards get two. This needs a
        // parent that starts empty.
        if (rewardParent->ChildCount() > 0) plusSceneNode->Copy(*rewardParent).SetActive(true);
        RewardPresentationFactory().GenerateRewardPresentation(look, *reward, *rewardParent);
    }
    Node& room = *rewardParent->Parent();
    Layout::Rebuild(*rewardParent);
    // Measured at the scale the rewards will have when shown. A preferred width of 600 needs 300
    // at room scale 1; in a box 240 wide, the room shrinks to 0.8.
    const float needed = Layout::PreferredSizeOf(*rewardParent).x * REWARD_SCALE * room.Scale().x;
    if (needed > GetNode().Size().x) room.SetScale(room.Scale().x * GetNode().Size().x / needed);
    rewardParent->SetScale(0);
}

void DailyRewardWeeklyRewardPresenter::SetAsUnlocked() {
    rewardParent->SetScale(REWARD_SCALE);
    lockFrame->GetNode().SetActive(false);
}

void DailyRewardWeeklyRewardPresenter::UnlockRewardBox() {
    constexpr float REWARD_SCALE_DELAY = 1.3f;
    FadeTo(*dayNumberSceneNode, 0, ANIMATIONS_DURATION);
    lockFrame->Play("1");
    lockFrame->Queue("2", 0);
    // Ends after 1.3 + 0.5 = 1.8 seconds, within the 2 seconds that the routine waits before the
    // next box.
    ScaleTo(*rewardParent, REWARD_SCALE, ANIMATIONS_DURATION).SetEase(Ease::OutBack).SetDelay(REWARD_SCALE_DELAY);
    rewardBehindParticle->Play();
}

void DailyRewardWeeklyRewardPresenter::Describe(Fields& field) {
    Base::Describe(field);
    field("lockFrame", lockFrame);
    field("dayNumberSceneNode", dayNumberSceneNode);
    field("rewardParent", rewardParent);
    field("rewardBehindParticle", rewardBehindParticle);
    field("plusSceneNode", plusSceneNode);
}

void DailyRewardWeeklyRewardsPresentation::Setup(const DailyRewardRewardHandler& track,
                                                 Delegate<Particles&> newOnBoxUnlock) {
    onBoxUnlock = std::move(newOnBoxUnlock);
    for (const auto& day : track.CurrentRewardPreset().rewardsData)
        if (const auto box = BoxOf(day.dayIndex)) box->Setup(day.Rewards(), day.dayIndex);
    const std::vector<int>& pending = track.PendingRewardsToCollectDaysIndexes();
    // Pending days stay locked until the routine opens them. With 2 and 3 pending, boxes 0 and 1
    // start open; with none pending and today at 3, boxes 0 to 3 do.
    const int firstLocked = pending.empty() ? track.DayIndex() + 1 : pending.front();
    for (int day = 0; const Ref<DailyRewardWeeklyRewardPresenter>& box : rewardPresenters)
        day++ < firstLocked ? box->SetAsUnlocked() : box->SetAsLocked();
    StartRoutine(StartGivingRewards(pending, track.DayIndex()));
}

// Takes the days by value, since the routine runs on after Setup has returned.
Routine DailyRewardWeeklyRewardsPresentation::StartGivingRewards(std::vector<int> days, int today) {
    co_await Seconds(1);
    for (const int day : days) {
        if (const auto box = BoxOf(day)) box->UnlockRewardBox();
        co_await Seconds(2);
    }
    if (const auto last = BoxOf(days.empty() ? today : days.back()))
        claimRewardParticleSystem->GetNode().SetWorldPosition(last->GetNode().WorldPosition());
    onBoxUnlock(*claimRewardParticleSystem);
}

Ptr<DailyRewardWeeklyRewardPresenter> DailyRewardWeeklyRewardsPresentation::BoxOf(int dayIndex) const {
    // A negative index turns into a huge unsigned number, so one comparison rejects both ends.
    const auto place = static_cast<std::size_t>(dayIndex);
    return place < rewardPresenters.size() ? rewardPresenters[place].Get() : nullptr;
}

void DailyRewardWeeklyRewardsPresentation::Describe(Fields& field) {
    Base::Describe(field);
    field("rewardPresenters", rewardPresenters);
    field("claimRewardParticleSystem", claimRewardParticleSystem);
}
