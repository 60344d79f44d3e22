#pragma once

#include "liveops/events/chickenclicker/lobby/ChickenClickerLobbyPanel.h"
#include "liveops/events/common/EventBoard.h"

namespace ChickenClicker {

class ChickenClickerLeaderboardPanelHandler;

// The prize for a place on the board. A tap on it shows a description.
class ChickenClickerLeaderboardListItem : public Base {
  public:
    void Setup(int rewardIndex, std::string newRewardText);
    void OnBubbleClick();

    void Describe(Fields& field) override;

  private:
    std::string rewardText;
    std::vector<std::string> rewardSprites;  // by the reward's index; higher ones use the last sprite
    Ref<Image> rankedReward;
};

// Returns a callback that sets up these prizes on the rows of a board.
Delegate<EventBoardRow&, const BoardPlace&> ShowRankedRewards(const ChickenClickerLeaderboardPanelHandler& handler);

// Shows whose farms bring the most.
class ChickenClickerLobbyLeaderboardPanel : public ChickenClickerLobbyPanel {
  public:
    void Setup(ChickenClickerEventController& newEvent) override;
    void UpdateData() override {}  // the board shows what it has loaded

    void Describe(Fields& field) override;

  private:
    void SyncProfit();

    Ptr<ChickenClickerEventController> event;
    Ref<EventBoard> board;
    Connection dataChanged;
};

}  // namespace ChickenClicker
