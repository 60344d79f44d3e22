#pragma once

#include "board/engine/Events.h"
#include "foundation/base/Hears.h"
#include "foundation/base/PersistentTypes.h"

// Makes rainbows come faster after lost levels, until the player wins one.
class RainbowFillValueBalanceManager : public virtual Service {
  public:
    RainbowFillValueBalanceManager();

    void IncrementBalanceLevel();
    void ResetBalanceLevel() { SetBalanceLevel(0); }
    void SetBalanceLevel(int level);

    // How much an explosive adds to the rainbow meter. The base value is the one that the level sets.
    float CurrentFillValueFor(float baseValue) const;

  private:
    void OnLevelEnded(const LevelEndedEvent& ended);

    PersistentInt storedBalanceLevel{"RainbowFillValueBalance"};
    int currentBalanceLevel;
    Hears<LevelEndedEvent> levelEnded{*this, &RainbowFillValueBalanceManager::OnLevelEnded};
};
