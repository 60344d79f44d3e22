#pragma once

#include "foundation/base/ComponentSystem.h"

class TilePhysicalProperties : public Component {
  public:
    TilePhysicalProperties(bool isAffectedByGravity, bool allowTileFallThrough)
        : isAffectedByGravity(isAffectedByGravity), allowTileFallThrough(allowTileFallThrough) {}

    bool isAffectedByGravity;
    bool allowTileFallThrough;
};

class CellPhysicalProperties : public Component {
  public:
    explicit CellPhysicalProperties(bool allowTileFallThrough) : allowTileFallThrough(allowTileFallThrough) {}

    bool allowTileFallThrough;  // tiles may pass, though they may not be able to stay
};
