#pragma once

#include "liveops/events/common/EventBoard.h"
#include "liveops/events/pursuit/MissionPursuitGameEvent.h"
#include "liveops/events/pursuit/MissionPursuitProfiler.h"
#include "runtime/interface/Control.h"
#include "runtime/interface/ScrollView.h"
#include "ui/RemainedTimePresenter.h"

namespace MissionPursuit {

// The tab that leads to the board of a period.
class GameLeaderboardTabItemView : public Base {
  public:
    void Setup(const MissionPursuitGameEvent& newPeriod, int number, Delegate<> newOnSelect);
    void ShowSelected(bool isSelected) { selected->SetActive(isSelected); }
    void OnClick() { onSelect(); }

    void Describe(Fields& field) override;

  protected:
    void Update() override;  // a period may begin or end while the player looks

  private:
    Ptr<const MissionPursuitGameEvent> period;
    Delegate<> onSelect;
    Ref<TextAdapter> titleText;
    Ref<Node> selected;
    Ref<Node> active;  // one of these three is shown
    Ref<Node> completed;
    Ref<Node> locked;
    Ref<Button> button;
};

// Shows the period's prize on the row of the leading player. It is not the game that hands out this prize.
class GameLeaderboardPlayerView : public Base {
  public:
    void Show(int rank, const std::string& newPrize);
    void OnPrizeClick();

    void Describe(Fields& field) override;

  private:
    std::string prize;
    Ref<Node> periodPrize;
};

// The boards of the dice game, one for each period.
class GameLeaderboardView : public Base {
  public:
    void Setup(const MissionPursuitProfiler& newStored);
    void SetTab(std::size_t index);
    void Load();  // loads the selected board again

    void Describe(Fields& field) override;

  protected:
    void Update() override;  // the first period may begin while the player looks

  private:
    void CompleteRow(EventBoardRow& row, const BoardPlace& place) const;

    Ptr<const MissionPursuitProfiler> stored;
    std::vector<Ptr<MissionPursuitGameEvent>> periods;
    Ptr<MissionPursuitGameEvent> selected;

    Ref<ScrollView> itemScroll;
    Ref<Node> tabItems;
    Ref<GameLeaderboardTabItemView> tabItemMolde;  // inactive
    Ref<RemainedTimePresenter> remainedTimePresenter;
    Ref<EventBoard> board;
    Ref<TextAdapter> nothing;                         // the words on an empty board
    std::string emptyTerm = "UI/EventBoard/Nothing";  // what they say until the period ends
    Ref<Node> noPeriod;
};

}  // namespace MissionPursuit
