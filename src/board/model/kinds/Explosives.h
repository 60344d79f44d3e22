#pragma once

#include "board/model/Tile.h"
#include "board/model/components/Goals.h"

// Reaches the squares that are at most maxEffectRadius columns and rows away, and at most effectDistance steps in all.
class ExplosiveTile : public Tile, public DestructionBasedGoalObject {
  public:
    ExplosiveTile(int maxEffectRadius, int effectDistance)
        : maxEffectRadius(maxEffectRadius), effectDistance(effectDistance) {}

    int MaxEffectRadius() const { return maxEffectRadius; }
    int EffectDistance() const { return effectDistance; }

  private:
    int maxEffectRadius;
    int effectDistance;
};

class Rocket : public ExplosiveTile {
  public:
    Rocket() : ExplosiveTile(1, 1) {}
};
class Bomb : public ExplosiveTile {
  public:
    Bomb() : ExplosiveTile(2, 3) {}
};
class Dynamite : public ExplosiveTile {
  public:
    Dynamite() : ExplosiveTile(3, 4) {}
};
class TNTBarrel : public ExplosiveTile {
  public:
    TNTBarrel() : ExplosiveTile(4, 5) {}
};
