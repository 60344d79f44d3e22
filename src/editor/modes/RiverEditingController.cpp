/*
 * Turns clicks on river squares into changes of the cell configs: lily pads in one mode, the
 * direction of flow in the other. Squares without a river cell are ignored. A direction takes two
 * left clicks, and the first square is remembered between calls of Update until the second one
 * comes or the tool is deactivated.
 */
#include "editor/modes/RiverEditingController.h"

#include "board/engine/QueryUtilities.h"
#include "board/model/kinds/Grounds.h"
#include "editor/EditorController.h"
#include "editor/view/BoardMarks.h"
#include "kit/ValueType.h"

void RiverEditingController::Update(float) {
    const SelectionData& clicks = Clicks();
    if (currentMode == Mode::PlacingLilyPad) {
        for (const IntVector2 position : clicks.leftClickedCellStacks) TrySetLiliyPadTo(position, true);
        for (const IntVector2 position : clicks.rightClickedCellStacks) TrySetLiliyPadTo(position, false);
    }
    if (currentMode == Mode::SettingRiverDirection) {
        // A right click stores -1 in place of a square's index. It leaves a selected start as it
        // is.
        for (const IntVector2 position : clicks.rightClickedCellStacks) TrySetDirectionTo(position, -1);
        for (const IntVector2 position : clicks.leftClickedCellStacks) HandleDirectionClick(position);
    }
}

void RiverEditingController::HandleDirectionClick(IntVector2 position) {
    if (!IsRiver(position)) return;
    if (!currentSelectedStack) return SetSelectedStack(position);
    // A second click on the start keeps it selected, so a river never gets itself as its exit
    // here.
    if (*currentSelectedStack == position) return;
    TrySetDirectionTo(*currentSelectedStack, Level().IndexOf(position));
    // The end does not become the next start. To lead A to B and B to C, click A, B, B, C.
    SetSelectedStack({});
}

void RiverEditingController::TrySetDirectionTo(IntVector2 position, int riverExitIndex) {
    if (!IsRiver(position)) return;
    editorController.ConfigFor(position).riverExitIndex = riverExitIndex;
    editorController.UpdateBoardFor(position);
}

void RiverEditingController::TrySetLiliyPadTo(IntVector2 position, bool isSet) {
    if (!IsRiver(position)) return;
    editorController.ConfigFor(position).haveBoat = isSet;
    editorController.UpdateBoardFor(position);
}

bool RiverEditingController::IsRiver(IntVector2 position) const {
    return bool(QueryUtilities::FindCell<RiverCell>(At(position)));
}

void RiverEditingController::SetSelectedStack(std::optional<IntVector2> position) {
    currentSelectedStack = position;
    // The selection is part of the marks, so they have to be drawn again.
    editorController.Changed.Raise();
}

void RiverEditingController::Describe(Fields& field) { field("mode", currentMode); }

void RiverEditingController::ShowMarks(BoardMarks& marks) const {
    if (currentSelectedStack) marks.Select(*currentSelectedStack);
    // The arrows follow the river cells on the board and not the configs, so a new direction shows
    // only once the board has been updated.
    for (const CellStack& cellStack : editorController.GetGameBoard().leftToRightTopDownCellStackArray)
        if (const auto river = QueryUtilities::FindCell<RiverCell>(cellStack); river && river->NextRiverCell())
            marks.Connect(cellStack.Position(), river->NextRiverCell()->Parent()->Position());
}
