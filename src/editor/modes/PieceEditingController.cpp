/*
 * Keeps the selection shared by the modes that edit one piece at a time, and passes clicks on to
 * handlers that those modes override. Only a position is stored, and Selected checks it against
 * the board on each call, so a piece that has gone needs no clean-up.
 */
#include "editor/modes/PieceEditingController.h"

#include <algorithm>
#include <fmt/format.h>

#include "editor/view/BoardMarks.h"

std::optional<IntVector2> PieceEditingController::Selected() const {
    return currentSelectedStack && CanSelect(At(*currentSelectedStack)) ? currentSelectedStack : std::nullopt;
}

void PieceEditingController::SetSelectedStack(IntVector2 position) {
    currentSelectedStack = position;
    // Runs after the position is set, because overrides read Selected, and before Changed, so
    // listeners find the record loaded.
    OnSelected();
    editorController.Changed.Raise();
}

void PieceEditingController::ClearSelectedStack() {
    currentSelectedStack.reset();
    editorController.Changed.Raise();
}

void PieceEditingController::Update(float) {
    for (const IntVector2 position : Clicks().leftClickedCellStacks) HandleLeftClickForCellStack(position);
    for (const IntVector2 position : Clicks().rightClickedCellStacks) HandleRightClickForCellStack(position);
}

void PieceEditingController::HandleLeftClickForCellStack(IntVector2 position) {
    // A click on the piece already selected does nothing, so OnSelected is not run again.
    if (position != Selected() && CanSelect(At(position))) SetSelectedStack(position);
}

std::string PieceEditingController::Description() const {
    if (!Selected()) return fmt::format("No {} Is Selected", PieceName());
    return fmt::format("Current Selected {} Position {}.", PieceName(), TextOf(*Selected()));
}

void PieceEditingController::ShowMarks(BoardMarks& marks) const {
    if (Selected()) marks.Select(*Selected());
}

std::string TextOf(IntVector2 position) { return fmt::format("({}, {})", position.x, position.y); }

IntVector2 WithinBoard(const BoardConfig& boardConfig, IntVector2 position, IntVector2 size) {
    // At x = 6 on a board 9 wide, a width of 5 becomes 3 and a width of 0 becomes 1. The position
    // must be on the board, as clamp needs an upper limit of at least 1.
    return {std::clamp(size.x, 1, boardConfig.Width() - position.x),
            std::clamp(size.y, 1, boardConfig.Height() - position.y)};
}
