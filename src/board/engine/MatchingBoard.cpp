#include "board/engine/MatchingBoard.h"

#include "board/engine/GameplayController.h"
#include "board/engine/Keys.h"
#include "board/model/components/LockState.h"

MatchingBoard::MatchingBoard(GameplayController& gameplayController)
    : MatchingBoard(gameplayController.GetGameBoard()) {}

MatchingBoard::MatchingBoard(const GameBoard& gameBoard)
    : gameBoard(gameBoard),
      stride(gameBoard.GetCellStackBoard().Width() + 1),
      revision(gameBoard.Activity().revision - 1),
      cellStacks(EndPlace() + 2 * stride),
      colors(cellStacks.size()) {
    for (CellStack& cellStack : gameBoard.ArrbitrayCellStackArray())
        cellStacks[PlaceOf(cellStack.Position())] = cellStack;
}

void MatchingBoard::Refresh() {
    if (revision == gameBoard.Activity().revision) return;
    revision = gameBoard.Activity().revision;
    for (const CellStack& cellStack : gameBoard.ArrbitrayCellStackArray()) {
        const Ptr<TileStack> tileStack = cellStack.CurrentTileStack();
        const bool isUsable = tileStack && tileStack->componentCache.lockState->IsFreeOrLockedBy<PhysicsKeyType>();
        colors[PlaceOf(cellStack.Position())] = isUsable ? MatchingRulesTable::ColorsOf(*tileStack) : 0;
    }
}
