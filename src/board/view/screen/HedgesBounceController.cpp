/*
 * Plays the bounce of a hedge when a falling tile stack enters its square. Setup switches the
 * per-frame search on if a hedge lies on top of some square, and Update compares the positions of
 * falling stacks with the board.
 */
#include "board/view/screen/HedgesBounceController.h"

#include <cmath>

#include "board/model/Tile.h"
#include "board/model/components/TileStackPhysicalState.h"
#include "board/model/kinds/Growths.h"
#include "board/view/CellPresenter.h"
#include "kit/Type.h"

const Named<HedgesBounceController, Base> named("Zoror3.Presentation.Gameplay.HedgesBounceController");

namespace {

Ptr<HedgeCell> HedgeOn(const CellStack& square) { return As<HedgeCell>(square.Top()); }

}  // namespace

void HedgesBounceController::Setup(GameplayController& gameplayController) {
    gameBoard = gameplayController.GetGameBoard();
    SetEnabled(false);
    for (const CellStack& square : gameBoard->leftToRightTopDownCellStackArray)
        if (HedgeOn(square)) SetEnabled(true);
}

void HedgesBounceController::Update() {
    if (!gameBoard) return;
    const CellStackBoard& board = gameBoard->GetCellStackBoard();
    for (const CellStack& square : gameBoard->leftToRightTopDownCellStackArray) {
        if (!square.HasTileStack()) continue;
        const TileStack& tileStack = *square.CurrentTileStack();
        if (tileStack.GetComponent<TileStackPhysicalState>()->GetPhysicsState() != PhysicsState::Falling) continue;
        // Rounded down, not cut off: a stack at -0.4 belongs to -1, outside the board, and not to
        // square 0.
        const IntVector2 place{static_cast<int>(std::floor(tileStack.Position().x)),
                               static_cast<int>(std::floor(tileStack.Position().y))};
        const Ptr<CellStack> under = board[place];
        const Ptr<HedgeCell> hedge = under ? HedgeOn(*under) : nullptr;
        // The exchange stores the stack and returns the previous one. The first frame finds null
        // and bounces; the next finds the same stack and skips.
        if (!hedge || std::exchange(lastBounced[hedge.Get()], &tileStack) == &tileStack) continue;
        hedge->GetComponent<CellPresenter>()->Play("bounce");
    }
}
