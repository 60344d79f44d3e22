#pragma once

#include "board/model/Tile.h"
#include "board/model/components/Goals.h"

// Strikes what matches the tile that it is swapped with. Nothing hits it.
class Rainbow : public Tile, public DestructionBasedGoalObject {
  public:
    // One that is marked is not set off again.
    void MarkAsActivated() { isActivated = true; }
    bool IsActivated() const { return isActivated; }

  protected:
    bool InteralDoesAcceptDirectHit(HitCause) const override { return false; }
    bool InteralDoesAcceptSideHit(HitCause) const override { return false; }

  private:
    bool isActivated = false;
};

class DoubleRainbowTile : public Rainbow {};
