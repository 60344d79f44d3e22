/*
 * Defines small tiles that differ mainly in which hits they accept and what a hit does to them.
 * Some keep the behaviour of Tile, some refuse hits from the side, and some accept hits but ignore
 * them.
 */
#pragma once

#include "board/model/Tile.h"
#include "board/model/components/Goals.h"

// Pieces that players collect, or that give them something.

class Butterfly : public Tile, public DestructionBasedGoalObject {};
class CompassTile : public Tile, public DestructionBasedGoalObject {
  protected:
    bool InteralDoesAcceptSideHit(HitCause) const override { return false; }
};

class Nut : public Tile, public DestructionBasedGoalObject {
  public:
    using Tile::Tile;
};

class Coconut : public Tile, public DestructionBasedGoalObject {
  public:
    using Tile::Tile;
    // True from level 0 on; the coconut only reports this and does not remove itself.
    bool ShouldGetReadyForDestroy() const { return CurrentLevel() < 1; }

  protected:
    bool InteralDoesAcceptSideHit(HitCause) const override { return false; }
    void InternalHit(HitType, HitCause) override {
        // Stops at 0: three hits on a coconut of level 2 leave it at 1, 0 and 0.
        if (CurrentLevel() > 0) DecrementLevel();
    }
};

class ExtraMove : public Tile {
  public:
    explicit ExtraMove(int moveAmount) : moveAmount(moveAmount) {}

    // Being const, it also rules out assigning one ExtraMove to another.
    const int moveAmount;
};

// Hits do nothing to these; their mechanics take them off the board.
class Lemonade : public Tile, public DestructionBasedGoalObject {
  protected:
    void InternalHit(HitType, HitCause) override {}
};
class LadyBug : public Tile, public DestructionBasedGoalObject {
  protected:
    void InternalHit(HitType, HitCause) override {}
};
class RocketBox : public Tile, public DestructionBasedGoalObject {
  protected:
    void InternalHit(HitType, HitCause) override {}
};
