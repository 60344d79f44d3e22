#pragma once

#include "runtime/interface/Control.h"
#include "runtime/interface/ScrollView.h"
#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"

namespace ChickenClicker {

class ChickenClickerEventController;

struct ChickenClickerDailyRewardListItemData {
    int Index = 0;
    std::int64_t Reward = 0;
    bool IsCurrent = false;
    bool Claimed = false;  // today's gift is claimed
    bool Locked = false;   // comes on a later day
};

class ChickenClickerDailyRewardListItem : public Base {
  public:
    void Setup(const ChickenClickerDailyRewardListItemData& data, Delegate<> newOnClaim);
    void OnClaimClick() { onClaim(); }

    void Describe(Fields& field) override;

  private:
    Delegate<> onClaim;
    Ref<TextAdapter> dayText;
    Ref<TextAdapter> rewardText;
    std::vector<Ref<Node>> dayIcons;  // later days use the last one
    Ref<Node> current;
    Ref<Node> claimed;
    Ref<Node> locked;
    Ref<Button> claimButton;
};

// The gifts for days in a row. It opens by itself once a day.
class Popup_ChickenClickerDailyRewards : public GameState {
  public:
    static void Open(ChickenClickerEventController& event);
    void Setup(ChickenClickerEventController& newEvent);

    void Describe(Fields& field) override;

  private:
    void UpdateDailyRewards();
    void ScrollToToday();
    void OnClaimClick();

    Ptr<ChickenClickerEventController> event;
    Ref<ChickenClickerDailyRewardListItem> dayMolde;
    Ref<Node> days;
    Ref<ScrollView> list;
    Connection dataChanged;
};

}  // namespace ChickenClicker
