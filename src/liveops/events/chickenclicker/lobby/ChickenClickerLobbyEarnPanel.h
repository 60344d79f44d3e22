#pragma once

#include "liveops/events/chickenclicker/ChickenClickerEventMetaData.h"
#include "liveops/events/chickenclicker/lobby/ChickenClickerLobbyPanel.h"
#include "runtime/interface/Image.h"
#include "ui/TextAdapter.h"

namespace ChickenClicker {

// A link that is worth eggs: to be opened, waited for, and claimed.
class ChickenClickerEarnTaskListItem : public Base {
  public:
    void Setup(ChickenClickerEventController& newFarm, const ChickenClickerEarnTask& newTask);
    void UpdateData();
    void OnClick();

    void Describe(Fields& field) override;

  private:
    Ptr<ChickenClickerEventController> farm;
    Ptr<const ChickenClickerEarnTask> task;
    Ref<Image> icon;
    Ref<TextAdapter> titleText;
    Ref<TextAdapter> rewardText;
    Ref<TextAdapter> waitText;
    Ref<TextAdapter> leftTimeText;
    // One of them at a time, in the order of their lives
    Ref<Node> use;
    Ref<Node> used;
    Ref<Node> claim;
    Ref<Node> claimed;
};

class ChickenClickerHeaderListItem : public Base {
  public:
    void Setup(const ChickenClickerHeader& header);

    void Describe(Fields& field) override;

  private:
    Ref<TextAdapter> text;
};

// All that brings eggs besides taps and farms: links, daily gifts, words, purchases.
class ChickenClickerLobbyEarnPanel : public ChickenClickerLobbyPanel {
  public:
    void Setup(ChickenClickerEventController& newFarm) override;
    void UpdateData() override;

    void OnDailyRewardsClick();
    void OnShopClick();
    void OnPrizeCodeClick();

    void Describe(Fields& field) override;

  private:
    void AddRows();

    Ptr<ChickenClickerEventController> farm;
    Ref<Node> rows;
    Ref<ChickenClickerEarnTaskListItem> taskMolde;
    Ref<ChickenClickerHeaderListItem> headerMolde;
    std::vector<Ref<ChickenClickerEarnTaskListItem>> tasks;
    Ref<Node> dailyRewards;
    Ref<TextAdapter> dailyRewardText;
    Ref<Node> dailyRewardsClaimed;
    Ref<Node> purchaseReward;
    Ref<TextAdapter> purchaseRewardText;
    Ref<Node> prizeCode;
};

}  // namespace ChickenClicker
