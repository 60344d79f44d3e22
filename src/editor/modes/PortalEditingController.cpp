/*
 * Links a portal entrance to its exit in two clicks. The first stores the entrance's square, the
 * second writes the exit's index into that square's config, refreshes both squares and ends the
 * selection.
 */
#include "editor/modes/PortalEditingController.h"

#include <array>

#include "board/model/kinds/Portals.h"
#include "editor/EditorController.h"
#include "editor/view/BoardMarks.h"

void PortalEditingController::Update(float) {
    for (const IntVector2 position : Clicks().leftClickedCellStacks) HandleClick(position);
}

void PortalEditingController::HandleClick(IntVector2 position) {
    if (!currentSelectedStack) {
        if (At(position).HasAttachment<PortalEntrance>()) SetSelectedStack(position);
        return;
    }
    // A portal cannot lead to its own square; such a click is ignored and the entrance stays
    // selected.
    if (*currentSelectedStack == position) return;
    editorController.ConfigFor(*currentSelectedStack).portalExitIndex = Level().IndexOf(position);
    // Has to come before the selection is cleared, as it still reads the entrance's position.
    editorController.UpdateBoardFor(std::array{*currentSelectedStack, position});
    SetSelectedStack({});
}

void PortalEditingController::SetSelectedStack(std::optional<IntVector2> position) {
    currentSelectedStack = position;
    editorController.Changed.Raise();
}

void PortalEditingController::ShowMarks(BoardMarks& marks) const {
    if (currentSelectedStack) marks.Select(*currentSelectedStack);
    int number = 0;
    for (const CellStack& cellStack : editorController.GetGameBoard().leftToRightTopDownCellStackArray) {
        std::vector<Ptr<PortalEntrance>> entrances;
        cellStack.GetAttachments<PortalEntrance>(entrances);
        for (const Ptr<PortalEntrance> entrance : entrances) {
            // Counts entrances in board order from 1. One without an exit still uses up a number,
            // which then appears only once.
            const std::string text = std::to_string(++number);
            marks.Label(cellStack.Position(), text);
            if (entrance->exitCellStack) marks.Label(entrance->exitCellStack->Position(), text);
        }
    }
}
