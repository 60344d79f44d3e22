#pragma once

#include <string>

#include "foundation/base/PersistentTypes.h"
#include "ui/menu/MenuTask.h"

struct JoySystemSettings {
    std::string rateMessageLocalizedString;  // shown before the store opens

    void Describe(Fields& field);
};

// Remembers how much the player enjoys the game, so that only happy ones are asked to rate it.
class JoySystem : public virtual Service {
  public:
    JoySystem();

    // Call this after each level: with true for a win, and false for a loss or a level that the player left.
    void SetPlayerJoy(bool enjoying);

  private:
    bool IsWorthAsking() const;
    void AskForRating(MenuTurn turn);
    void OnRated(MenuTurn turn, bool isConfirmed, int rateValue);

    const PersistentInt joyValue{"joyValue"};
    const PersistentBool hasPlayerRated{"IsPlayerRateTheGame"};
    MenuTask rateUs;
};
