#pragma once

#include "board/model/factories/CellFactory.h"

// The table of all floors: what each is made of, and what the rules may do with it.
class MainCellFactory : public CellFactory {
  public:
    CellStack& CreateCellStack(int xPos, int yPos) override;

    Cell& CreateEmptyCell(bool allowFallThrough) override;
    Cell& CreateRiverCell(bool allowFallThrough) override;
    Cell& CreateGroundCell() override;
    Cell& CreateMainArtifactCell(Direction direction, int size) override;
    Cell& CreateMainArtifactWithRocketCell(Direction direction, int size) override;
    Cell& CreateMainMushroomCell(Direction direction, int size) override;
    Cell& CreateSlaveCell(CompositeCell& master) override;
    Cell& CreateGrassCell(int level) override;
    Cell& CreateIvyRootCell() override;
    Cell& CreateHedge(int level) override;
    Cell& CreateCatPathCell() override;
};
