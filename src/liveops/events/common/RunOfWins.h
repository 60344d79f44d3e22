#pragma once

#include <optional>

#include "foundation/base/PersistentTypes.h"
#include "kit/Question.h"
#include "liveops/events/common/LevelFate.h"

// Levels won in a row. The stored run is 0 from a level's first move on, so that a game that is killed has lost it, and
// one more than before once the level is won.
//
//     RunOfWins run{stored.wins, {*this, [] { return OrdinaryLevel::Current().has_value(); }}};
//
// `credit` is for what a win brings by the run that it has made, as one write with that.
class RunOfWins : public Living {
  public:
    RunOfWins(PersistentInt stored, Question<bool> doesLevelCount, Delegate<> credit = {});

    int Get() const { return stored.Get(); }
    int AtStake() const { return heldBack.value_or(0); }  // the run that the running level holds back
    void Reset();                                         // a running level then begins a new one

  private:
    void OnBegun();
    void OnWon();
    void OnGivenUp() { heldBack.reset(); }

    const PersistentInt stored;
    const Question<bool> doesLevelCount;
    const Delegate<> credit;
    std::optional<int> heldBack;  // while a level runs that counts
    LevelFate level{{.begun = {*this, &RunOfWins::OnBegun},
                     .won = {*this, &RunOfWins::OnWon},
                     .givenUp = {*this, &RunOfWins::OnGivenUp}}};
};
