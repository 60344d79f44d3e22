#pragma once

#include "economy/PiggyBankManager.h"

// Never unlocked.
class PiggyBankManagerStandIn : public PiggyBankManager {
  public:
    bool IsUnlocked() const override { return false; }
    void AddCredit(int rewardCoinsCount, Delegate<> onAdditionFinished) override { onAdditionFinished(); }
};
