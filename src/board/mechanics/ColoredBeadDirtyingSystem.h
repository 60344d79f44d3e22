#pragma once

#include "board/mechanics/MechanicSystem.h"

// A dirty bead makes the other beads of its match dirty.
class ColoredBeadDirtyingSystem : public MechanicSystem {
  public:
    explicit ColoredBeadDirtyingSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    bool HasWork() const override { return true; }  // dirty beads may come during the level

    CreatedMatchesData& createdMatchesData;
};
