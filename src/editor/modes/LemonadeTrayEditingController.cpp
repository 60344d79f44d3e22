/*
 * Edits the target squares of the selected tray. Clicks change the list in record, Store passes it
 * on to the level, and ShowMarks highlights the same list.
 */
#include "editor/modes/LemonadeTrayEditingController.h"

#include <algorithm>

#include "editor/view/BoardMarks.h"

bool LemonadeTrayEditingController::IsTarget(IntVector2 position) const {
    return std::ranges::find(record.targetTilesPositions, position) != record.targetTilesPositions.end();
}

void LemonadeTrayEditingController::HandleLeftClickForCellStack(IntVector2 position) {
    // A click on another tray selects it instead of making it a target. The selected tray is let
    // through, so its own square can become one.
    if (position != Selected() && CanSelect(At(position))) return SetSelectedStack(position);
    if (!Selected() || IsTarget(position)) return;
    record.targetTilesPositions.push_back(position);
    Store();
}

void LemonadeTrayEditingController::HandleRightClickForCellStack(IntVector2 position) {
    // The IsTarget test also guarantees that find succeeds below, as erasing at end() is not
    // allowed.
    if (!Selected() || !IsTarget(position)) return;
    record.targetTilesPositions.erase(std::ranges::find(record.targetTilesPositions, position));
    Store();
}

void LemonadeTrayEditingController::ShowMarks(BoardMarks& marks) const {
    RecordEditingController::ShowMarks(marks);
    if (!Selected()) return;
    for (const IntVector2 position : record.targetTilesPositions) marks.Highlight(position);
}
