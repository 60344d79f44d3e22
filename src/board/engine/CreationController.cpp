/*
 * Puts tiles and cells on squares and announces each change with an event. Placing a tile or a
 * cell also records it in generatedObjectsData, whereas replacing tiles and reordering cells do
 * not. The board is changed before the event goes out, so listeners see the new state.
 */
#include "board/engine/CreationController.h"

#include <stdexcept>
#include <vector>

#include "board/engine/Events.h"
#include "board/engine/GameplayController.h"
#include "board/engine/Records.h"
#include "board/model/CompositeCell.h"
#include "board/model/Tile.h"
#include "board/model/factories/CellFactory.h"
#include "board/model/factories/TileFactory.h"

CreationController::CreationController(GameplayController& gameplayController)
    : eventManager(Events()),
      generatedObjectsData(*gameplayController.FrameCenteredBlackBoard().GetComponent<GeneratedObjectsData>()),
      tileFactory(ServiceLocator::Find<TileFactory>()),
      cellFactory(ServiceLocator::Find<CellFactory>()),
      cellStackBoard(gameplayController.GetGameBoard().GetCellStackBoard()) {}

void CreationController::PlaceTileInBoard(Tile& tile, CellStack& cellStack) {
    // A square without a stack gets one first, and that stack is announced before the tile, so
    // listeners know the stack by the time TileGeneratedEvent refers to it.
    if (!cellStack.HasTileStack()) {
        TileStack& made = tileFactory.CreateTileStack();
        cellStack.SetCurrnetTileStack(made);
        eventManager.Propagate(TileStackGeneratedEvent(made), this);
    }
    TileStack& tileStack = *cellStack.CurrentTileStack();
    tileStack.Push(tile);
    tileStack.SetPosition(cellStack.Position());
    generatedObjectsData.tiles.push_back(tile);
    eventManager.Propagate(TileGeneratedEvent(tileStack, tile), this);
}

void CreationController::ReplaceTileInBoard(Tile& tile, CellStack& cellStack) {
    if (cellStack.HasTileStack()) cellStack.CurrentTileStack()->Destroy();
    TileStack& tileStack = tileFactory.CreateTileStack();
    tileStack.Push(tile);
    cellStack.SetCurrnetTileStack(tileStack);
    tileStack.SetPosition(cellStack.Position());
    // Only the stack is announced. There is no TileGeneratedEvent and no entry in
    // generatedObjectsData, which is what keeps the new tile from being counted.
    eventManager.Propagate(TileStackGeneratedEvent(tileStack), this);
}

void CreationController::PlaceCellInBoard(Cell& cell, CellStack& cellStack) {
    cellStack.Push(cell);
    generatedObjectsData.cells.push_back(cell);
    eventManager.Propagate(CellGeneratedEvent(cellStack, cell), this);

    const Ptr<CompositeCell> composite = As<CompositeCell>(cell);
    if (!composite) return;
    // The composite itself lies at offset 0, 0, so that offset is skipped. A size of 2 by 2 gives
    // three slaves, at 1, 0 and 0, 1 and 1, 1. The whole area must lie on the board.
    for (int i = 0; i < composite->GetSize().Witdth(); ++i)
        for (int j = 0; j < composite->GetSize().Height(); ++j)
            if (i != 0 || j != 0)
                PlaceCellInBoard(cellFactory.CreateSlaveCell(*composite),
                                 *cellStackBoard[cellStack.Position() + IntVector2{i, j}]);
}

void CreationController::MoveToTop(Cell& targetCell) {
    CellStack& cellStack = *targetCell.Parent();
    if (!cellStack.Stack().contains(targetCell)) throw std::logic_error("A cell that left its square cannot move up");

    // Takes off everything down to the target and puts it back in reverse order of removal. From
    // bottom to top, A, T, B, C with target T fills the list with C, B, and the stack ends as A,
    // B, C, T. The check above ensures that the loop finds its target.
    std::vector<Cell*> above;
    while (&cellStack.Top() != &targetCell) {
        above.push_back(&cellStack.Top());
        cellStack.Pop();
    }
    cellStack.Pop();
    for (std::size_t i = above.size(); i-- > 0;) cellStack.Push(*above[i]);
    cellStack.Push(targetCell);
    eventManager.Propagate(CellReorderedEvent(cellStack, targetCell), this);
}
