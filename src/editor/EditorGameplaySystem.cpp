/*
 * Gives the tools their access to the level, the current board and the frame's clicks by asking
 * the controller on each call, so a rebuilt board is picked up at once.
 */
#include "editor/EditorGameplaySystem.h"

#include <algorithm>

#include "editor/EditorController.h"

const SelectionData& EditorGameplaySystem::Clicks() const {
    return *editorController.FrameCenteredBlackBoard().GetComponent<SelectionData>();
}

BoardConfig& EditorGameplaySystem::Level() const { return editorController.GetBoardConfig(); }

CellStack& EditorGameplaySystem::At(IntVector2 position) const { return editorController.At(position); }

// Reads the level and not the board, so it sees an edit even before the rebuild.
bool EditorGameplaySystem::HasGround(IntVector2 position) const {
    return std::ranges::any_of(editorController.ConfigFor(position).cItemsArr, [](const ItemReference& item) {
        return item.Get() && item.Get()->GetItemType() == ItemType::PrimaryItem;
    });
}
