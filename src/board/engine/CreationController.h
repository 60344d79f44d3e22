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

// Puts new tiles and cells on the board during play, so that the view and the goals hear of them. The level has one,
// GameplayController::Shared<CreationController>().
class CreationController : public virtual Living {
  public:
    explicit CreationController(GameplayController& gameplayController);

    // On top of the square's tiles, if it has any.
    void PlaceTileInBoard(Tile& tile, CellStack& cellStack);
    // In place of the square's tiles. It counts for no goal.
    void ReplaceTileInBoard(Tile& tile, CellStack& cellStack);
    // On top of the square's floor; a composite cell with its slaves on the other squares.
    void PlaceCellInBoard(Cell& cell, CellStack& cellStack);
    // The cell must lie in its square; the others keep their order.
    void MoveToTop(Cell& targetCell);

  private:
    EventManager& eventManager;
    GeneratedObjectsData& generatedObjectsData;
    TileFactory& tileFactory;
    CellFactory& cellFactory;
    CellStackBoard& cellStackBoard;
};
