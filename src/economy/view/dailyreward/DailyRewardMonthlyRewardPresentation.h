#pragma once

#include "economy/dailyreward/DailyRewardServerConfigData.h"
#include "foundation/platform/Base.h"
#include "kit/Ordered.h"
#include "runtime/interface/Control.h"
#include "runtime/interface/Image.h"
#include "runtime/motion/Particles.h"
#include "shell/framework/LocalText.h"

// A gift on the month's bar. Until it is collected, a tap shows what is in it.
class DailyRewardMonthlyGiftPresenter : public Base {
  public:
    void Setup(const DailyRewardServerConfigData::RewardsOnDaily& rewardsData, bool isRewardCollected);
    void StartAppearing();
    void SwitchToCollectedMode();
    void OnGiftClick();

    void Describe(Fields& field) override;

  private:
    Node& GiftBox() const { return *giftBoxButton->GetNode().Parent(); }

    Ref<LocalText> dayNumberText;
    Ref<Button> giftBoxButton;
    Ref<Node> collectedIcon;
    RewardList rewards;
    bool isCollected = false;
};

// How far the month has come, with its gifts along the bar.
class DailyRewardMonthlyRewardPresentation : public Base {
  public:
    // The bar begins at `lastLoginDayIndex`, where the player last saw it; -1 is its beginning.
    void Setup(const DailyRewardServerConfigData::RewardPreset& rewardPreset, int lastLoginDayIndex,
               int newLoginDayIndex);
    // Sparks fly to the end of the bar, which then fills up to today's place.
    void UpdateMonthlyRewardProgress(Particles& claimedReward);

    void Describe(Fields& field) override;

  private:
    Routine StartVisualization();
    void Fill(Ref<Particles> claimedReward);
    float GiveDayIndexAsProgressValue(int dayIndex) const { return (dayIndex + 1) / (dayCount + 1.0f); }
    Vector3 BarEndPosition(float progress) const;

    Ref<DailyRewardMonthlyGiftPresenter> giftPresenterMolde;
    Ref<Image> progressBar;
    Ref<Node> giftParent;
    Ref<Node> progressBarEndSceneNode;
    OrderedMap<int, Ref<DailyRewardMonthlyGiftPresenter>> giftsPresenters;  // by day, in the server's order
    int dayCount = 0;
    int loginDayIndex = 0;
};
