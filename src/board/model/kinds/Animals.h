#pragma once

#include "board/model/Tile.h"
#include "board/model/components/Goals.h"
#include "board/model/kinds/LingeringTile.h"

// Walks along its path to the food. It can be neither hit nor destroyed.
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

// Hides under sand. Hits do not affect it, but it can be caught.
class Mole : public Tile, public DestructionBasedGoalObject {
  protected:
    bool InteralDoesAcceptDirectHit(HitCause) const override { return false; }
    bool InteralDoesAcceptSideHit(HitCause) const override { return false; }
};

// Nothing hits it, and it is caught once its hedge is gone.
class Rabbit : public Tile, public DestructionBasedGoalObject {
  public:
    using Tile::Tile;

    int SortingOrder = 0;  // 1 in front of its hedge, -1 behind it

  protected:
    bool InteralDoesAcceptDirectHit(HitCause) const override { return false; }
    bool InteralDoesAcceptSideHit(HitCause) const override { return false; }
};
