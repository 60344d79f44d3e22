/*
 * Collects the candidate river cells once and, on request, filters them by the present state of
 * the board. FindAvailable applies the general rules first and the caller's test second. The
 * shuffled result lets a caller take the first few cells as a random choice.
 */
#include "board/mechanics/RiverCells.h"

#include "board/engine/QueryUtilities.h"
#include "board/engine/TileRemoval.h"
#include "board/model/kinds/LilyPads.h"
#include "board/model/kinds/TableCloth.h"
#include "foundation/base/MathExtra.h"

RiverCells::RiverCells(GameplayController& gameplayController)
    : gameplayController(gameplayController),
      potentialRiverCells(QueryUtilities::ExtractCellsOnTop<RiverCell>(
          gameplayController.GetGameBoard().leftToRightTopDownCellStackArray, [](const RiverCell& cell) {
              // Checked only at construction. What may change later, such as the cell on top,
              // locks and coming hits, is tested by IsAvailable on each request.
              return !cell.Parent()->HasAttachment<LilyPad>() && !cell.Parent()->HasAttachment<LilyPadBud>();
          })) {}

std::vector<Ptr<RiverCell>> RiverCells::FindAvailable(const std::function<bool(const CellStack&)>& test) const {
    std::vector<Ptr<RiverCell>> available;
    for (Ptr<RiverCell> cell : potentialRiverCells)
        if (IsAvailable(*cell->Parent()) && test(*cell->Parent())) available.push_back(cell);
    MathExtra::Shuffle(available, gameplayController.GetRandom());
    return available;
}

bool RiverCells::IsAvailable(const CellStack& cellStack) const {
    // HasAnyTile guards TopTile, so an empty square passes the table cloth test without being
    // asked for a tile.
    return QueryUtilities::HasCellOnTop<RiverCell>(cellStack) && QueryUtilities::IsFullyFree(cellStack) &&
           !QueryUtilities::IsGoingToBeHit(cellStack, gameplayController.GetGameBoard().GetCellStackBoard()) &&
           !(QueryUtilities::HasAnyTile(cellStack) &&
             As<TableClothMainTile>(WholeOf(QueryUtilities::TopTile(cellStack))));
}
