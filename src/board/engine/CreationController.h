#pragma once

#include "kit/Living.h"

class Cell;
class CellFactory;
class CellStack;
class CellStackBoard;
class EventManager;
class GameplayController;
struct GeneratedObjectsData;
class Tile;
class TileFactory;

// Puts new tiles and cells on the board during play, and tells the view and the goals about them. Each level has one:
// GameplayController::Shared<CreationController>().
class CreationController : public virtual Living {
  public:
    explicit CreationController(GameplayController& gameplayController);

    // Puts the tile on top of the square's tiles, if it has any.
    void PlaceTileInBoard(Tile& tile, CellStack& cellStack);
    // Replaces the square's tiles. Neither the old tiles nor the new one count for a goal.
    void ReplaceTileInBoard(Tile& tile, CellStack& cellStack);
    // Puts the cell on top of the square's floor. If it is a composite cell, its slaves are put on the other squares.
    void PlaceCellInBoard(Cell& cell, CellStack& cellStack);
    // The cell must still lie on its square. The other cells there keep their order.
    void MoveToTop(Cell& targetCell);

  private:
    EventManager& eventManager;
    GeneratedObjectsData& generatedObjectsData;
    TileFactory& tileFactory;
    CellFactory& cellFactory;
    CellStackBoard& cellStackBoard;
};
