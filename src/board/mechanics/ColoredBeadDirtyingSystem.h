#pragma once

#include "board/mechanics/MechanicSystem.h"

// A dirty bead makes those that are matched with it dirty.
class ColoredBeadDirtyingSystem : public MechanicSystem {
  public:
    explicit ColoredBeadDirtyingSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    bool HasWork() const override { return true; }  // dirty ones may come during the level

    CreatedMatchesData& createdMatchesData;
};
