#pragma once

#include <optional>

#include "foundation/base/PersistentTypes.h"
#include "liveops/events/common/BadgeEarningFormula.h"
#include "liveops/events/common/LevelFate.h"

// The badges that an event gives for won levels. They depend on the level's difficulty and on how often it was lost; a
// level counts as lost from its first move until it is won. What a win is worth is fixed at the first move.
//
// If wins in a row are worth more, `winsInARow` stores their number. It is set to 0 at the first move, so that closing
// the game loses the run, and to one more than before once the level is won.
class LevelEarnings : public Living {
  public:
    struct Callbacks {
        Delegate<int> credit;      // adds the badges, in one write with the count of losses
        Delegate<> credited = {};  // once they are added
    };
    LevelEarnings(const BadgeEarningFormula& formula, std::string key, Callbacks callbacks,
                  std::optional<PersistentInt> winsInARow = {});

    int Available() const;  // for winning the current or next level; 0 in levels of other features
    int AtStake() const { return running ? running->badges : 0; }  // in the running level
    PersistentInt LossesOf(int level) const;

  private:
    void OnBegun();
    void OnWon();
    void OnGivenUp() { running.reset(); }

    struct Running {
        PersistentInt losses;
        int badges;
        int winsBefore;
    };
    int WinsBefore() const { return winsInARow ? winsInARow->Get() : 0; }

    const BadgeEarningFormula& formula;
    const std::string key;
    const Callbacks callbacks;
    const std::optional<PersistentInt> winsInARow;
    std::optional<Running> running;
    LevelFate fate{{.begun = {*this, &LevelEarnings::OnBegun},
                    .won = {*this, &LevelEarnings::OnWon},
                    .givenUp = {*this, &LevelEarnings::OnGivenUp}}};
};
