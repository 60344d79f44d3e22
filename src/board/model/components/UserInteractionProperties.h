/*
 * Flags for what the player may do with a tile or cell: swap it or aim the hammer at it. The
 * hammer flags are fixed at construction, while isSwappable may change later.
 */
#pragma once

#include "foundation/base/ComponentSystem.h"

class TileUserInteractionProperties : public Component {
  public:
    explicit TileUserInteractionProperties(bool isSwappable) : isSwappable(isSwappable) {}

    bool isSwappable;
};

// Whether the hammer may be aimed at it.
class TilePowerUpProperties : public Component {
  public:
    explicit TilePowerUpProperties(bool isHammerTarget) : isHammerTarget(isHammerTarget) {}

    const bool isHammerTarget;
};

class CellPowerUpProperties : public Component {
  public:
    explicit CellPowerUpProperties(bool isHammerTarget) : isHammerTarget(isHammerTarget) {}

    const bool isHammerTarget;
};
