/*
 * Moves the waiting clicks, in order, to the blackboard's left or right list, then empties the
 * queue so that each is delivered once.
 */
#include "editor/EditorInputController.h"

#include "editor/EditorController.h"

void EditorInputController::Update(float) {
    SelectionData& clicks = *editorController.FrameCenteredBlackBoard().GetComponent<SelectionData>();
    for (const auto& [button, cellStack] : inputQueue)
        (button == EditorInputCommand::Button::Left ? clicks.leftClickedCellStacks : clicks.rightClickedCellStacks)
            .push_back(cellStack);
    inputQueue.clear();
}
