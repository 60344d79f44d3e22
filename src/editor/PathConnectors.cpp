/*
 * Links the pieces of a path one by one, writing each link both to the level's records and to the
 * pieces of the current board. Both connectors wipe the old links first, then walk from a start
 * square, letting NextOf pick one neighbour at a time until none is left. The set of processed
 * squares keeps a walk from turning back or going round in a loop, so it always ends.
 */
#include "editor/PathConnectors.h"

#include <unordered_set>

#include "board/engine/BoardBlockageController.h"
#include "board/engine/QueryUtilities.h"
#include "board/model/kinds/Animals.h"
#include "board/model/kinds/Grounds.h"
#include "board/model/kinds/Hose.h"
#include "editor/EditorController.h"

namespace {

using Squares = std::unordered_set<const CellStack*>;

// The next square in one of these directions that holds a piece of the path; the first one wins.
template <class Directions, class IsPart>
Ptr<CellStack> NextOf(CellStack& cellStack, const Directions& directions, const EditorController& editorController,
                      const BoardBlockageController& blockage, const Squares& processed, IsPart isPart) {
    // The order of the directions settles forks: if two neighbours qualify, the walk goes on to
    // the one listed first, and no branch is made for the other.
    for (const Direction direction : directions) {
        const Ptr<CellStack> next =
            editorController.GetGameBoard().DirectionalCellStackOf(cellStack.Position(), direction);
        if (next && isPart(*next) && !processed.contains(next.Get()) && !blockage.IsBlocked(cellStack, direction))
            return next;
    }
    return nullptr;
}

}  // namespace

void AutomaticCatPathConnector::TryConnectPaths() {
    BoardConfig& level = editorController.GetBoardConfig();
    // Clearing the list leaves the last piece without a record. A walk over cells 3, 4 and 5
    // writes records for 3 and 4 only.
    level.catPathBoardSpecificConfigs.clear();
    Ptr<CellStack> current;
    // The loop goes on after the first cat is found, because the old links of all path cells have
    // to be reset.
    for (CellStack& cellStack : editorController.GetGameBoard().leftToRightTopDownCellStackArray) {
        if (const auto path = QueryUtilities::FindCell<CatPathCell>(cellStack)) path->SetNextCell(nullptr);
        if (!current && QueryUtilities::HasTile<Cat>(cellStack)) current = cellStack;
    }
    // The cat's own square needs the path cell on top, while FindCell is enough for the squares
    // that follow.
    if (!current || !QueryUtilities::HasCellOnTop<CatPathCell>(*current)) return;

    Squares processed;
    while (true) {
        processed.insert(current.Get());
        const Ptr<CellStack> next =
            NextOf(*current, AllDirections, editorController, blockage, processed,
                   [](const CellStack& cellStack) { return bool(QueryUtilities::FindCell<CatPathCell>(cellStack)); });
        if (!next) return;
        editorController.SpecificBoardConfigFor<CatPathCellBoardSpecificConfig>(current->Position()).nextCellIndex =
            level.IndexOf(next->Position());
        QueryUtilities::FindCell<CatPathCell>(*current)->SetNextCell(QueryUtilities::FindCell<CatPathCell>(*next));
        current = next;
    }
}

void AutomaticHosePathConnector::TryConnectPaths() {
    BoardConfig& level = editorController.GetBoardConfig();
    // Unlike the cat's records, these are kept and only their link is reset, so the last piece of
    // a hose stays at -1.
    for (HosePathBoardSpecificConfig& record : level.hosePathBoardSpecificConfigs) record.nextCellIndex = -1;
    const CellStackArray& board = editorController.GetGameBoard().leftToRightTopDownCellStackArray;
    for (const CellStack& cellStack : board)
        if (const auto hose = QueryUtilities::FindTile<Hose>(cellStack)) hose->SetNextTile(nullptr);

    // Shared by all heads, so that pieces taken by one walk stay closed to the later ones.
    Squares processed;
    for (CellStack& head : board) {
        if (!QueryUtilities::HasTileOnTop<HoseHead>(head)) continue;
        Ptr<CellStack> current = head;
        while (current) {
            processed.insert(current.Get());
            // Relies on a head being found as a Hose too; the later squares were chosen by that
            // same test.
            Hose& hose = *QueryUtilities::FindTile<Hose>(*current);
            const Ptr<CellStack> next = NextOf(*current, hose.GetInitialDirection(), editorController, blockage,
                                               processed, QueryUtilities::HasTile<Hose>);
            if (next) {
                editorController.SpecificBoardConfigFor<HosePathBoardSpecificConfig>(current->Position())
                    .nextCellIndex = level.IndexOf(next->Position());
                hose.SetNextTile(QueryUtilities::FindTile<Hose>(*next));
            }
            current = next;
        }
    }
}
