#pragma once

#include "board/mechanics/BuriedCells.h"

class ArtifactDiscoverySystem : public BuriedCellDiscoverySystem<AbstractArtifactMainCell> {
  public:
    explicit ArtifactDiscoverySystem(GameplayController& gameplayController);

    // For artifacts that appear during the level. Does nothing if the square hides none.
    void TryAddArtifactIn(CellStack& cellStack) { TryAddFrom(cellStack); }

  private:
    bool HasWork() const override;
};
