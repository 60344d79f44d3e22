#pragma once

#include <vector>

#include "board/mechanics/MechanicSystem.h"
#include "board/model/kinds/Padlock.h"

// Once every padlock is open, hits all of them together, which removes them.
class PadlockRemovingSystem : public MechanicSystem {
  public:
    explicit PadlockRemovingSystem(GameplayController& gameplayController);

    void Update(float dt) override;

    void AddUnlockedPadlock();

  private:
    bool HasWork() const override { return !allPadlocks.empty(); }
    bool AllPadlocksAreUnlocked() const { return lockedPadlocksCount < 1; }
    void RemovePadlocks();

    PadlockHitData& padlockHitData;
    std::vector<Ptr<Padlock>> allPadlocks;
    int lockedPadlocksCount = 0;
};
