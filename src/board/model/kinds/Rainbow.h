#pragma once

#include "board/model/Tile.h"
#include "board/model/components/Goals.h"

// Strikes all tiles that match the one with which it is swapped. Hits do not affect it.
class Rainbow : public Tile, public DestructionBasedGoalObject {
  public:
    // A rainbow that is marked is not set off again.
    void MarkAsActivated() { isActivated = true; }
    bool IsActivated() const { return isActivated; }

  protected:
    bool InteralDoesAcceptDirectHit(HitCause) const override { return false; }
    bool InteralDoesAcceptSideHit(HitCause) const override { return false; }

  private:
    bool isActivated = false;
};

class DoubleRainbowTile : public Rainbow {};
