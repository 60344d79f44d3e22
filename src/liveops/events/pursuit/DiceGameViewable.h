#pragma once

#include "kit/Signal.h"
#include "liveops/dice/DiceRollerBaker.h"
#include "liveops/events/pursuit/LobbyViewable.h"

namespace MissionPursuit {

// The dice are thrown for points. In a turn the player may keep some of them, and throw the others again for coins, a
// few times. What he has thrown is his at once; the dice then only fall as they were drawn.
class DiceGameViewable : public Living {
  public:
    explicit DiceGameViewable(LobbyViewable& lobby) : lobby(lobby) {}

    DiceGameRecord Turn() const { return stored.dice.Get(); }

    bool CanRoll() const;
    void Roll();
    void ToggleMultiplier();  // another number of dice, from the next throw on

    bool CouldReRoll() const;  // if he has the coins
    int GetReRollPrice() const;
    void ReRoll();  // leads him to the shop when he has not
    int ReRollsLeft() const;

    // By their places among those on the table, and among the locked ones.
    void LockDice(std::size_t place);
    void UnlockDice(std::size_t place);

    int GetSubmitScore() const;  // what the turn is worth now
    int SubmitScore();           // and ends it
    int GetScore() const;        // in the period that runs

    // Of the tray for so many dice.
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

// As it lies in the tray, with its value on top.
DicePose PoseOf(const DiceRecord& dice);

}  // namespace MissionPursuit
