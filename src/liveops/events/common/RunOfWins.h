#pragma once

#include <optional>

#include "foundation/base/PersistentTypes.h"
#include "kit/Question.h"
#include "liveops/events/common/LevelFate.h"

// Counts levels won in a row. The stored run is set to 0 at a level's first move, so that closing the game loses the
// run, and to one more than before once the level is won.
//
//     RunOfWins run{stored.wins, {*this, [] { return OrdinaryLevel::Current().has_value(); }}};
//
// `credit` gives what a win brings for the new run. It is called within the write that stores the run.
class RunOfWins : public Living {
  public:
    RunOfWins(PersistentInt stored, Question<bool> doesLevelCount, Delegate<> credit = {});

    int Get() const { return stored.Get(); }
    int AtStake() const { return winsBefore.value_or(0); }  // the run that is lost if the running level is not won
    void Reset();  // winning a level that is already running then starts a new run

  private:
    void OnBegun();
    void OnWon();
    void OnGivenUp() { winsBefore.reset(); }

    const PersistentInt stored;
    const Question<bool> doesLevelCount;
    const Delegate<> credit;
    std::optional<int> winsBefore;  // before the running level; none if that level does not count
    LevelFate level{{.begun = {*this, &RunOfWins::OnBegun},
                     .won = {*this, &RunOfWins::OnWon},
                     .givenUp = {*this, &RunOfWins::OnGivenUp}}};
};
