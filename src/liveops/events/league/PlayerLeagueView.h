#pragma once

#include "foundation/platform/Base.h"
#include "liveops/events/league/LeagueTables.h"
#include "runtime/interface/Image.h"
#include "ui/TextAdapter.h"

namespace ObjectiveLeague {

// The shield of a league, on some screens with its name. For a player who is in no league yet, there is none.
class PlayerLeagueView : public Base {
  public:
    void Setup(PlayerLeague league);

    void Describe(Fields& field) override;

  private:
    std::vector<std::string> sprites = {"events/league-wood", "events/league-bronze", "events/league-silver",
                                        "events/league-gold", "events/league-diamond"};
    Ref<Image> shield;
    Ref<TextAdapter> nameText;
};

// Shows which league a place on the board leads to.
class LeagueChangeView : public Base {
  public:
    void Setup(PlayerLeague league, LeagueChange change);

    void Describe(Fields& field) override;

  private:
    Ref<PlayerLeagueView> leagueView;
    Ref<Node> leagueUp;
    Ref<Node> leagueDown;
    Ref<Node> leagueStay;
};

}  // namespace ObjectiveLeague
