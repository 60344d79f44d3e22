#pragma once

#include "economy/Reward.h"
#include "foundation/base/Hears.h"
#include "ui/TextAdapter.h"
#include "ui/level/Popup_WinBase.h"

class Tile;

namespace ObjectiveLeague {

class ObjectiveLeagueEventController;

// Shows new points on the board for a moment.
class LeagueCollectEffect : public Base {
  public:
    void Setup(int count);

    void Describe(Fields& field) override;

  private:
    float lifeTime = 1;          // seconds
    Ref<TextAdapter> countText;  // for leagues in which several points can come at once
};

// What a level shows of the league: the points as they come, and after a win those that were credited.
class LeagueLevelView : public Living {
  public:
    explicit LeagueLevelView(ObjectiveLeagueEventController& league);

  private:
    void OnCounted(const Tile& tile, int points);
    void OnWinSetUp(const PopupWinSetupEvent& setUp);

    ObjectiveLeagueEventController& league;
    const std::unique_ptr<Reward> credited;
    Connection counted;
    Hears<PopupWinSetupEvent> winSetUp{*this, &LeagueLevelView::OnWinSetUp};
};

}  // namespace ObjectiveLeague
