#pragma once

#include <optional>

#include "foundation/base/PersistentTypes.h"
#include "liveops/events/common/BadgeEarningFormula.h"
#include "liveops/events/common/LevelFate.h"

// The badges that won levels bring an event, by their difficulty and by how often they were lost: each that is begun
// counts as lost until it is won. What a win is worth is fixed with the first move.
//
// Where wins in a row are worth more, `winsInARow` counts them: 0 from the first move on, so that a game that is killed
// has lost them, and one more than before once the level is won.
class LevelEarnings : public Living {
  public:
    struct Told {
        Delegate<int> credit;      // so many badges, as one write with the count of losses
        Delegate<> credited = {};  // once that is done
    };
    LevelEarnings(const BadgeEarningFormula& formula, std::string key, Told told,
                  std::optional<PersistentInt> winsInARow = {});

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
        int winsBefore;
    };
    int WinsBefore() const { return winsInARow ? winsInARow->Get() : 0; }

    const BadgeEarningFormula& formula;
    const std::string key;
    const Told told;
    const std::optional<PersistentInt> winsInARow;
    std::optional<Running> running;
    LevelFate fate{{.begun = {*this, &LevelEarnings::OnBegun},
                    .won = {*this, &LevelEarnings::OnWon},
                    .givenUp = {*this, &LevelEarnings::OnGivenUp}}};
};
