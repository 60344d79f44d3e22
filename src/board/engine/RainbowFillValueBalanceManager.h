#pragma once

#include "board/engine/Events.h"
#include "foundation/base/Hears.h"
#include "foundation/base/PersistentTypes.h"

// Makes rainbows come faster after lost levels, until one is won.
class RainbowFillValueBalanceManager : public virtual Service {
  public:
    RainbowFillValueBalanceManager();

    void IncrementBalanceLevel();
    void ResetBalanceLevel() { SetBalanceLevel(0); }
    void SetBalanceLevel(int level);

    // What an explosive adds to the rainbow meter, given what the level wants it to add.
    float CurrentFillValueFor(float baseValue) const;

  private:
    void OnLevelEnded(const LevelEndedEvent& ended);

    PersistentInt storedBalanceLevel{"RainbowFillValueBalance"};
    int currentBalanceLevel;
    Hears<LevelEndedEvent> levelEnded{*this, &RainbowFillValueBalanceManager::OnLevelEnded};
};
