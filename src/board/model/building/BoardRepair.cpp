#include "board/model/building/BoardRepair.h"

#include "board/model/GameBoard.h"
#include "board/model/building/BoardProblems.h"
#include "board/model/factories/CellFactory.h"

void RepairBoard(const GameBoard& board, BoardProblems& problems) {
    for (CellStack& cellStack : board.ArrbitrayCellStackArray()) {
        const int cellIndex = board.GetCellStackBoard().PositionToLinearIndex(cellStack.Position());
        if (cellStack.Stack().empty()) {
            problems.Add(cellIndex, "The cell {} has no floor and becomes a hole", cellIndex);
            cellStack.Push(ServiceLocator::Find<CellFactory>().CreateEmptyCell(false));
        }
        if (cellStack.HasTileStack() && cellStack.CurrentTileStack()->IsDepleted()) {
            problems.Add(cellIndex, "The cell {} has a tile stack without tiles, which is taken away", cellIndex);
            cellStack.DetachTileStack();
        }
    }
}
