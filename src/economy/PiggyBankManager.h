#pragma once

#include "foundation/base/ServiceLocator.h"
#include "kit/Delegate.h"

// Saves coins for the player with each win, to be bought all at once.
class PiggyBankManager : public virtual Service {
  public:
    virtual bool IsUnlocked() const = 0;
    virtual void AddCredit(int rewardCoinsCount, Delegate<> onAdditionFinished) = 0;  // several times as much
};
