/*
 * Edits the list of squares tied to the selected balloon. Clicks change the working copy in
 * record, and Store then writes it to the level and refreshes the board.
 */
#include "editor/modes/BalloonEditingController.h"

#include <algorithm>
#include <cstdlib>

bool BalloonEditingController::IsTied(IntVector2 position) const {
    return std::ranges::find(record.tiedTilesPositions, position) != record.tiedTilesPositions.end();
}

void BalloonEditingController::HandleLeftClickForCellStack(IntVector2 position) {
    // Comes first, so a click on a square with a balloon on top selects that balloon and never
    // ties the square.
    if (CanSelect(At(position))) return SetSelectedStack(position);
    if (!Selected() || IsTied(position)) return;
    const IntVector2 way = position - *Selected();
    // Diagonal neighbours count: from (3, 3), the square (4, 4) is accepted, but (5, 3) is refused
    // because way.x is 2.
    if (std::abs(way.x) > 1 || std::abs(way.y) > 1)
        return editorController.Refused.Raise("Nope, Select An Adjutant Cell In order to add a balloon tied tile");
    record.tiedTilesPositions.push_back(position);
    Store();
}

void BalloonEditingController::HandleRightClickForCellStack(IntVector2 position) {
    if (!Selected() || !IsTied(position)) return;
    record.tiedTilesPositions.erase(std::ranges::find(record.tiedTilesPositions, position));
    Store();
}

std::string BalloonEditingController::Description() const {
    std::string text = RecordEditingController::Description();
    if (!Selected()) return text;
    text += " TiedTiles: ";
    for (const IntVector2 position :
         OrderedSet<IntVector2>(record.tiedTilesPositions.begin(), record.tiedTilesPositions.end()))
        text += TextOf(position) + "- ";
    return text;
}
