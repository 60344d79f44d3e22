#pragma once

#include "board/model/Direction.h"
#include "foundation/base/ServiceLocator.h"

class Cell;
class CellStack;
class CompositeCell;

// Makes every square and every layer of its floor, with their components, in the newest open LevelMemory.
class CellFactory : public virtual Service {
  public:
    virtual CellStack& CreateCellStack(int xPos, int yPos) = 0;  // empty and free

    virtual Cell& CreateEmptyCell(bool allowFallThrough) = 0;
    virtual Cell& CreateRiverCell(bool allowFallThrough) = 0;
    virtual Cell& CreateGroundCell() = 0;
    virtual Cell& CreateMainArtifactCell(Direction direction, int size) = 0;
    virtual Cell& CreateMainArtifactWithRocketCell(Direction direction, int size) = 0;
    virtual Cell& CreateMainMushroomCell(Direction direction, int size) = 0;  // always 1 x 1
    virtual Cell& CreateSlaveCell(CompositeCell& master) = 0;
    virtual Cell& CreateGrassCell(int level) = 0;  // a level above 3 counts as 3
    virtual Cell& CreateIvyRootCell() = 0;
    virtual Cell& CreateHedge(int level) = 0;
    virtual Cell& CreateCatPathCell() = 0;
};
