/*
 * Copies colours and special pieces from the board into arrays indexed by place. The constructor
 * reads all squares, and Refresh then rereads those that the board's activity reports as changed.
 * Read raises colorRevision only for a real change of colour, which lets users such as
 * MatchDetectionSystem skip work.
 */
#include "board/engine/MatchingBoard.h"

#include <utility>

#include "board/engine/GameplayController.h"
#include "board/engine/Keys.h"
#include "board/engine/QueryUtilities.h"
#include "board/model/kinds/Explosives.h"
#include "board/model/kinds/Rainbow.h"

// A board of 8 by 8 has a stride of 9, its squares lie from place 19 to 89, endPlace is 90 and the
// arrays hold 117. The sizes build on each other, so the fields must stay declared in this order.
MatchingBoard::MatchingBoard(GameplayController& gameplayController)
    : cellStackBoard(gameplayController.GetGameBoard().GetCellStackBoard()),
      activity(gameplayController.Memory().activity),
      stride(cellStackBoard.Width() + 1),
      endPlace((cellStackBoard.Height() + 2) * stride),
      cellStacks(endPlace + 3 * stride),
      colors(cellStacks.size()),
      specials(cellStacks.size()) {
    for (const auto& [x, y, cellStack] : cellStackBoard.LeftToRightTopDown()) {
        cellStacks[PlaceOf({x, y})] = cellStack;
        Read(*cellStack);
    }
    seenChanges = activity.changes;
}

void MatchingBoard::Refresh() {
    const CellStack* lastRead = nullptr;  // a square is often changed several times in a row
    const auto read = [&](const CellStack& changed) {
        if (lastRead != &changed) Read(changed);
        lastRead = &changed;
    };
    // When the changes cannot be visited, all squares are read instead.
    if (!activity.VisitChanges(seenChanges, read))
        for (const auto& [x, y, cellStack] : cellStackBoard.LeftToRightTopDown()) Read(*cellStack);
}

void MatchingBoard::Read(const CellStack& cellStack) {
    const int place = PlaceOf(cellStack.Position());
    // Cleared first, so that an empty or locked square ends up with no colour.
    const Colors before = std::exchange(colors[place], 0);
    specials[place] = Special::None;
    if (QueryUtilities::HasAnyTile(cellStack)) ReadTiles(*cellStack.CurrentTileStack(), place);
    colorRevision += colors[place] != before;
}

void MatchingBoard::ReadTiles(const TileStack& tileStack, int place) {
    if (tileStack.componentCache.lockState->IsFreeOrLockedBy<PhysicsKeyType>())
        colors[place] = MatchingRulesTable::ColorsOf(tileStack);
    if (As<ExplosiveTile>(tileStack.Top()))
        specials[place] = Special::Explosive;
    else if (As<Rainbow>(tileStack.Top()))
        specials[place] = Special::Rainbow;
}

MatchingBoard::Colors MatchingBoard::ColorsAt(IntVector2 position) const {
    return cellStackBoard.IsInRange(position) ? colors[PlaceOf(position)] : 0;
}
