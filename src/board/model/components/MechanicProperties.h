#pragma once

#include "foundation/base/ComponentSystem.h"

// What single mechanics may do with a tile or a cell. Each component has one flag, which is set when the object is
// created. Read the flags with GetValue: they are false for an object without the component.

class TileHoneyMechanicProperties : public Component {
  public:
    explicit TileHoneyMechanicProperties(bool canBeTakenOverByHoney = false)
        : canBeTakenOverByHoney(canBeTakenOverByHoney) {}

    bool canBeTakenOverByHoney;
};

class TileButterflyMechanicProperties : public Component {
  public:
    explicit TileButterflyMechanicProperties(bool canButterflyBeGeneratedOn = false)
        : canButterflyBeGeneratedOn(canButterflyBeGeneratedOn) {}

    bool canButterflyBeGeneratedOn;
};

class VacuumCleanerMechanicProperties : public Component {
  public:
    explicit VacuumCleanerMechanicProperties(bool vacuumCleanerMustHitOnlyOnce = false)
        : vacuumCleanerMustHitOnlyOnce(vacuumCleanerMustHitOnlyOnce) {}

    bool vacuumCleanerMustHitOnlyOnce;  // else once for each of the tile's levels
};

class IvyMechanicTileProperties : public Component {
  public:
    explicit IvyMechanicTileProperties(bool canBeTakenOverByIvy = false) : canBeTakenOverByIvy(canBeTakenOverByIvy) {}

    bool canBeTakenOverByIvy;
};

class IvyMechanicCellProperties : public Component {
  public:
    explicit IvyMechanicCellProperties(bool canBeTakenOverByIvy = false) : canBeTakenOverByIvy(canBeTakenOverByIvy) {}

    bool canBeTakenOverByIvy;
};

class RootsMechanicTileProperties : public Component {
  public:
    explicit RootsMechanicTileProperties(bool canBeTakenOverByRoots = false)
        : canBeTakenOverByRoots(canBeTakenOverByRoots) {}

    bool canBeTakenOverByRoots;
};

class GrassSackMechanicCellProperties : public Component {
  public:
    explicit GrassSackMechanicCellProperties(bool canCreateItemOnCell = false)
        : canCreateItemOnCell(canCreateItemOnCell) {}

    bool canCreateItemOnCell;
};
