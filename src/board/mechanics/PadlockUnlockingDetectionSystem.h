#pragma once

#include "board/mechanics/PadlockRemovingSystem.h"
#include "kit/Ordered.h"

// Counts each padlock that was opened, as soon as the view has shown it.
class PadlockUnlockingDetectionSystem : public MechanicSystem {
  public:
    explicit PadlockUnlockingDetectionSystem(GameplayController& gameplayController);

    void Reset() override;
    void Update(float dt) override;

  private:
    bool HasWork() const override { return !lockedPadlocks.empty(); }
    void CountIfOpen(Padlock& padlock);

    Ptr<PadlockRemovingSystem> padlockRemovingSystem;
    OrderedSet<Ptr<Padlock>> lockedPadlocks;
};
