#pragma once

#include <vector>

#include "board/model/Direction.h"
#include "board/model/Tile.h"
#include "board/model/components/Goals.h"

// A piece of a hose, which is rolled up from its head to its tail. Hits never destroy it.
class Hose : public Tile {
  public:
    const std::vector<Direction>& GetInitialDirection() const { return initialDirection; }
    Ptr<Hose> NextTile() const { return nextTile; }
    void SetNextTile(Ptr<Hose> hose) { nextTile = hose; }
    bool IsDestroyed() const override { return false; }

  protected:
    explicit Hose(const std::vector<Direction>& initialDirections) : initialDirection(initialDirections) {}
    // Hits do not lower its level, which tells a vacuum cleaner how often to hit it.
    void InternalHit(HitType, HitCause) override {}

  private:
    std::vector<Direction> initialDirection;  // the sides on which other pieces of the hose may lie
    Ptr<Hose> nextTile;
};

class HoseHead : public Hose {
  public:
    explicit HoseHead(const std::vector<Direction>& initialDirections) : Hose(initialDirections) {}
};
class HoseBody : public Hose {
  public:
    explicit HoseBody(const std::vector<Direction>& initialDirections) : Hose(initialDirections) {}
};
class HoseTail : public Hose, public DestructionBasedGoalObject {
  public:
    explicit HoseTail(const std::vector<Direction>& initialDirections) : Hose(initialDirections) {}
};
