/*
 * Walks over the squares of a finished board and corrects their floors and tile stacks in place,
 * reporting each correction. The floor and the tile stack are checked independently, so one square
 * can need both.
 */
#include "board/model/building/BoardRepair.h"

#include <algorithm>
#include <vector>

#include "board/model/GameBoard.h"
#include "board/model/building/BoardProblems.h"
#include "board/model/factories/CellFactory.h"
#include "board/model/kinds/Grounds.h"

namespace {

bool LastsForever(const Cell& cell) { return As<UntouchedCell>(cell) || As<RiverCell>(cell); }

// Takes the layers off and puts them back on top of the ground. With A above B, layers is {A, B};
// the ground is pushed, then B, then A.
void PutBelow(Cell& ground, CellStack& square) {
    std::vector<Ptr<Cell>> layers;
    for (; !square.Stack().empty(); square.Pop()) layers.emplace_back(square.Top());
    square.Push(ground);
    for (; !layers.empty(); layers.pop_back()) square.Push(*layers.back());
}

}  // namespace

void RepairBoard(const GameBoard& board, BoardProblems& problems) {
    for (CellStack& cellStack : board.ArrbitrayCellStackArray()) {
        const int cellIndex = board.GetCellStackBoard().PositionToLinearIndex(cellStack.Position());
        // Has to be tested first: none_of is also true for an empty floor, which would then get
        // ground instead of becoming a hole.
        if (cellStack.Stack().empty()) {
            problems.Add(cellIndex, "The cell {} has no floor and becomes a hole", cellIndex);
            cellStack.Push(ServiceLocator::Find<CellFactory>().CreateEmptyCell(false));
        } else if (std::ranges::none_of(cellStack.Stack(), LastsForever)) {
            problems.Add(cellIndex, "The cell {} has no ground below its floor and gets some", cellIndex);
            PutBelow(ServiceLocator::Find<CellFactory>().CreateGroundCell(), cellStack);
        }
        if (cellStack.HasTileStack() && cellStack.CurrentTileStack()->IsDepleted()) {
            problems.Add(cellIndex, "The cell {} has a tile stack without tiles, which is taken away", cellIndex);
            cellStack.DetachTileStack();
        }
    }
}
