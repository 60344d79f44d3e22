#pragma once

#include <vector>

#include "board/model/Direction.h"
#include "board/model/Tile.h"

// A length of root that grew from its Roots.
class RootsBody : public Tile {
  public:
    explicit RootsBody(Direction direction = Direction::None) : direction(direction) {}

    const Direction direction;
};

// Grows over the board after the player's moves.
class Roots : public Tile {
  public:
    explicit Roots(Direction direction = Direction::None) : direction(direction) {}

    const Direction direction;
    std::vector<RootsBody*> bodies;
    Ptr<RootsBody> lastBody;
    int waitAfterDestruction = 0;
    bool isGrowProcessedSinceLastUserMove = true;
    int SortingOrder = 0;  // of the hedge that it sits in, for whoever draws it

  protected:
    bool InteralDoesAcceptDirectHit(HitCause) const override { return false; }
    bool InteralDoesAcceptSideHit(HitCause) const override { return false; }
};
