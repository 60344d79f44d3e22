#pragma once

#include <optional>

#include "foundation/base/PersistentTypes.h"
#include "liveops/events/common/BadgeEarningFormula.h"
#include "liveops/events/common/LevelFate.h"

// The badges that won levels bring an event, the fewer the more often a level was lost: each that is begun counts as
// lost until it is won. What a win is worth is fixed with the first move.
class LevelEarnings : public Living {
  public:
    struct Told {
        Delegate<int> credit;      // so many badges, as one write with the count of losses
        Delegate<> credited = {};  // once that is done
    };
    LevelEarnings(const BadgeEarningFormula& formula, std::string key, Told told);

    int Available() const;  // by winning the level that the player is in or comes to; none in those of other features
    int AtStake() const { return running ? running->badges : 0; }  // in the running level
    PersistentInt LossesOf(int level) const;

  private:
    void OnBegun();
    void OnWon();
    void OnGivenUp() { running.reset(); }

    struct Running {
        PersistentInt losses;
        int badges;
    };
    const BadgeEarningFormula& formula;
    const std::string key;
    const Told told;
    std::optional<Running> running;
    LevelFate fate{{.begun = {*this, &LevelEarnings::OnBegun},
                    .won = {*this, &LevelEarnings::OnWon},
                    .givenUp = {*this, &LevelEarnings::OnGivenUp}}};
};
