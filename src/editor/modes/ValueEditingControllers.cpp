/*
 * Adds to the marks of the base class the target number of each vacuum cleaner, read from the tile
 * on the board and not from the record being edited.
 */
#include "editor/modes/ValueEditingControllers.h"

#include "editor/view/BoardMarks.h"

void VacuumCleanerEditingController::ShowMarks(BoardMarks& marks) const {
    RecordEditingController::ShowMarks(marks);
    for (const CellStack& cellStack : editorController.GetGameBoard().leftToRightTopDownCellStackArray)
        if (const auto cleaner = QueryUtilities::FindTile<VacuumCleaner>(cellStack))
            marks.Label(cellStack.Position(), std::to_string(cleaner->targetNumber));
}
