#pragma once

#include "board/model/TileColor.h"
#include "foundation/base/ComponentSystem.h"

// The colour by which a tile matches. It cannot change; a piece that changes its colour is replaced by a new tile.
class TileColorComponent : public Component {
  public:
    explicit TileColorComponent(TileColor color) : color(color) {}

    const TileColor color;
};

class TileMatchingProperties : public Component {
  public:
    explicit TileMatchingProperties(bool allowsMatchFallThrough) : allowsMatchFallThrough(allowsMatchFallThrough) {}

    bool allowsMatchFallThrough;  // matching may look through this tile at those below
};
