#pragma once

#include "board/mechanics/BuriedCells.h"

class ArtifactDiscoverySystem : public BuriedCellDiscoverySystem<AbstractArtifactMainCell> {
  public:
    explicit ArtifactDiscoverySystem(GameplayController& gameplayController);

    // For artifacts that come during the level. It does nothing when the square hides none.
    void TryAddArtifactIn(CellStack& cellStack) { TryAddFrom(cellStack); }

  private:
    bool HasWork() const override;
};
