#pragma once

#include "kit/Signal.h"
#include "liveops/dice/DiceRollerBaker.h"
#include "liveops/events/pursuit/LobbyViewable.h"

namespace MissionPursuit {

// The player throws dice for points. During a turn he may keep some of them and, a few times, pay coins to throw the
// others again. The result of a throw is drawn and stored at once; the falling dice only show it.
class DiceGameViewable : public Living {
  public:
    explicit DiceGameViewable(LobbyViewable& lobby) : lobby(lobby) {}

    DiceGameRecord Turn() const { return stored.dice.Get(); }

    bool CanRoll() const;
    void Roll();
    void ToggleMultiplier();  // changes the number of dice for the next throws

    bool CouldReRoll() const;  // whether or not he has the coins
    int GetReRollPrice() const;
    void ReRoll();  // opens the shop if he has too few coins
    int ReRollsLeft() const;

    // `place` is the die's index on the table, or among the locked ones.
    void LockDice(std::size_t place);
    void UnlockDice(std::size_t place);

    int GetSubmitScore() const;  // what the turn is worth now
    int SubmitScore();           // the same, and ends the turn
    int GetScore() const;        // in the running period

    // The size of the tray for this many dice.
    static DiceRollerBakeOptions TrayFor(std::size_t count);

    Signal<const DiceRollerBakedData&> OnRoll;  // of all dice on the table
    Signal<> Changed;

  private:
    void Throw(DiceGameRecord& turn, std::size_t count);
    void Save(const DiceGameRecord& turn);

    LobbyViewable& lobby;
    const MissionPursuitProfiler& stored = lobby.stored;
    const GameTabMetaData::DiceGameMetaData& data = lobby.data.game.diceGame;
    DiceRollerBakedData thrown;
};

// How the die lies in the tray, with its value on top.
DicePose PoseOf(const DiceRecord& dice);

}  // namespace MissionPursuit
