#pragma once

#include "board/model/CompositeTile.h"
#include "board/model/components/Goals.h"

// Gives a gem for each hit. Its mechanic counts the hits.
class RockWithGem : public CompositeTile, public DestructionBasedGoalObject {
  public:
    explicit RockWithGem(int initialLevel) : CompositeTile(initialLevel, Size(2, 2)) {}

    void DecrementLevelAfterHit() { DecrementLevel(); }

  protected:
    bool InteralDoesAcceptSideHit(HitCause) const override { return false; }
    void InternalHit(HitType, HitCause) override {}
};
