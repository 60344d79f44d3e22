#pragma once

#include <vector>

#include "board/model/Direction.h"
#include "board/model/Tile.h"

// A part of a root, which has grown from the head.
class RootsBody : public Tile {
  public:
    explicit RootsBody(Direction direction = Direction::None) : direction(direction) {}

    const Direction direction;
};

// The head of a root, which grows over the board after the player's moves.
class Roots : public Tile {
  public:
    explicit Roots(Direction direction = Direction::None) : direction(direction) {}

    const Direction direction;
    std::vector<RootsBody*> bodies;
    Ptr<RootsBody> lastBody;
    int waitAfterDestruction = 0;  // moves since its body was destroyed; at 0 it does not grow
    bool isGrowProcessedSinceLastUserMove = true;
    int SortingOrder = 0;

  protected:
    bool InteralDoesAcceptDirectHit(HitCause) const override { return false; }
    bool InteralDoesAcceptSideHit(HitCause) const override { return false; }
};
