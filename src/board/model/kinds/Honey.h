#pragma once

#include "board/model/Tile.h"
#include "board/model/components/Goals.h"

// Spreads over the board.
class Honey : public Tile, public SpreadingGoalObject {};

// Does not spread, but a move that hits it keeps honey from spreading, too.
class HardenedHoney : public Tile {};

// Makes new honey. Hits do not affect it.
class Honeycomb : public Tile {
  protected:
    bool InteralDoesAcceptDirectHit(HitCause) const override { return false; }
    bool InteralDoesAcceptSideHit(HitCause) const override { return false; }
};

class HoneyJar : public Tile, public DestructionBasedGoalObject {};
