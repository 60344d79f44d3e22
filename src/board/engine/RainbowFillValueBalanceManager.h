#pragma once

#include "foundation/base/EventManager.h"
#include "foundation/base/PersistentTypes.h"

// Makes rainbows come faster after lost levels, until one is won.
class RainbowFillValueBalanceManager : public virtual Service, public EventListener {
  public:
    RainbowFillValueBalanceManager();

    void OnEvent(const GameEvent& event, Ptr<Living> sender) override;

    void IncrementBalanceLevel();
    void ResetBalanceLevel() { SetBalanceLevel(0); }
    void SetBalanceLevel(int level);

    // What an explosive adds to the rainbow meter, given what the level wants it to add.
    float CurrentFillValueFor(float baseValue) const;

  private:
    PersistentInt storedBalanceLevel{"RainbowFillValueBalance"};
    int currentBalanceLevel;
};
