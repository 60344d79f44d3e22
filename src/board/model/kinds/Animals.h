#pragma once

#include "board/model/Tile.h"
#include "board/model/components/Goals.h"
#include "board/model/kinds/LingeringTile.h"

// Walks its path towards the food. Nothing hits it, and nothing ends it.
class Cat : public Tile {
  public:
    bool IsDestroyed() const override { return false; }

  protected:
    bool InteralDoesAcceptDirectHit(HitCause) const override { return false; }
    bool InteralDoesAcceptSideHit(HitCause) const override { return false; }
    void InternalHit(HitType, HitCause) override {}
};

class CatFood : public Tile, public DestructionBasedGoalObject {
  protected:
    bool InteralDoesAcceptDirectHit(HitCause) const override { return false; }
    bool InteralDoesAcceptSideHit(HitCause) const override { return false; }
    void InternalHit(HitType, HitCause) override {}
};

// Releases chicks when it is worn out.
class ChickenNest : public LingeringTile {
  public:
    static constexpr int NEEDED_HITS_TO_GET_DESTROY_COUNT = 3;

    ChickenNest() : LingeringTile(NEEDED_HITS_TO_GET_DESTROY_COUNT) {}
    bool ShouldGetReadyForGeneration() const { return CurrentLevel() < 1; }
};
class Chick : public Tile, public DestructionBasedGoalObject {};

class Louie : public LingeringTile {
  public:
    using LingeringTile::LingeringTile;
    bool ShouldGetReadyForDestroy() const { return CurrentLevel() < 1; }
};

// Hides under sand. Nothing hits it; it is captured.
class Mole : public Tile, public DestructionBasedGoalObject {
  protected:
    bool InteralDoesAcceptDirectHit(HitCause) const override { return false; }
    bool InteralDoesAcceptSideHit(HitCause) const override { return false; }
};

// Nothing hits it, and it is caught once its hedge is gone.
class Rabbit : public Tile, public DestructionBasedGoalObject {
  public:
    using Tile::Tile;

    int SortingOrder = 0;  // of the hedge that it sits in, for whoever draws it

  protected:
    bool InteralDoesAcceptDirectHit(HitCause) const override { return false; }
    bool InteralDoesAcceptSideHit(HitCause) const override { return false; }
};
