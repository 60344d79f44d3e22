#pragma once

#include <vector>

#include "economy/Reward.h"
#include "foundation/platform/Base.h"
#include "runtime/interface/Canvas.h"
#include "runtime/motion/Particles.h"
#include "runtime/motion/Rig.h"

class DailyRewardRewardHandler;

// The box of one day, which is locked or shows its rewards.
class DailyRewardWeeklyRewardPresenter : public Base {
  public:
    void Setup(const RewardList& rewards, int dayIndex);
    void SetAsLocked() { lockFrame->GetNode().SetActive(true); }
    void SetAsUnlocked();
    void UnlockRewardBox();

    void Describe(Fields& field) override;

  private:
    Ref<Rig> lockFrame;
    Ref<CanvasGroup> dayNumberSceneNode;
    Ref<Node> rewardParent;
    Ref<Particles> rewardBehindParticle;
    Ref<Node> plusSceneNode;  // stands between two rewards
};

// A row of boxes, one for each day. The boxes of the days that are rewarded now open one after another.
class DailyRewardWeeklyRewardsPresentation : public Base {
  public:
    // `newOnBoxUnlock` gets the sparks that come out of a box. They then fly on to the month's bar.
    void Setup(const DailyRewardRewardHandler& track, Delegate<Particles&> newOnBoxUnlock);

    void Describe(Fields& field) override;

  private:
    Routine StartGivingRewards(std::vector<int> days, int today);
    Ptr<DailyRewardWeeklyRewardPresenter> BoxOf(int dayIndex) const;  // a day may have none

    std::vector<Ref<DailyRewardWeeklyRewardPresenter>> rewardPresenters;
    Ref<Particles> claimRewardParticleSystem;
    Delegate<Particles&> onBoxUnlock;
};
