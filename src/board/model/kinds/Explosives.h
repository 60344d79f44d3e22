#pragma once

#include "board/model/Tile.h"
#include "board/model/components/Goals.h"

// Reaches every square at most maxEffectRadius columns and rows away whose steps add up to at most effectDistance.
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
