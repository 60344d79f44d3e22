#pragma once

#include "liveops/events/pursuit/PursuitMissionView.h"
#include "liveops/events/pursuit/TabView.h"
#include "runtime/interface/Control.h"
#include "runtime/interface/Image.h"
#include "runtime/interface/ScrollView.h"

namespace MissionPursuit {

// Dice that wait on the way through the day.
class DiceRewardView : public Base {
  public:
    void Setup(const MissionTabMetaData::DiceReward& reward, float part);  // of the way
    void ShowClaimed(bool isClaimed) { body->SetActive(!isClaimed); }

    void Describe(Fields& field) override;

  private:
    Ref<Node> body;
    Ref<TextAdapter> amountText;
};

// A prize that comes with so many badges.
class LotterySegmentItemView : public Base {
  public:
    void Setup(const MissionLotteryMetaData::Segment& segment, bool isReached);

    void Describe(Fields& field) override;

  private:
    Ref<Image> picture;
    Ref<TextAdapter> badgesText;
};

// The missions of the day and what they lead to, and what brings badges besides.
class MissionTabView : public TabView {
  public:
    bool HasNews() const override { return pursuit->missionTab.HasNews(); }

    void OnClaimRewardClick();
    void OnPlayClick();
    void OnShopClick();

    void Describe(Fields& field) override;

  protected:
    void OnSetup() override;
    void Render() override;
    void Update() override;

  private:
    void ShowMissions();
    void ShowDiceRewards();
    void ShowReward();
    void ShowPassiveTasks();
    void ShowLottery();
    void ScrollLottery(int badges);
    void OnClaim(MissionViewable& mission);

    Connection changed;
    float smooth = 10;  // how fast the bars follow
    int shownDay = -1;
    int shownBadges = -1;

    Ref<Node> missionList;
    Ref<Node> emptyMissions;

    Ref<Image> progressBar;
    Ref<TextAdapter> progressText;
    Ref<Node> diceRewards;
    Ref<DiceRewardView> diceRewardMolde;  // inactive

    Ref<TextAdapter> rewardBadgesText;
    Ref<TextAdapter> rewardDicesText;
    Ref<Button> claimRewardButton;
    Ref<Node> rewardClaimed;
    Ref<Node> rewardNotClaimed;
    Ref<TextAdapter> dayTimerText;

    Ref<Node> levelTask;
    Ref<TextAdapter> levelToBadgesText;
    Ref<Node> badgeTask;
    Ref<TextAdapter> rialsToBadgeText;
    Ref<Node> diceTask;
    Ref<TextAdapter> rialsToDiceText;

    Ref<Node> lottery;  // where there is one
    Ref<ScrollView> lotteryScroll;
    Ref<Node> lotterySegments;
    Ref<LotterySegmentItemView> lotterySegmentMolde;  // inactive
    Ref<Image> lotteryBar;
    Ref<TextAdapter> lotteryText;
    Ref<Node> lotteryFinished;
};

}  // namespace MissionPursuit
