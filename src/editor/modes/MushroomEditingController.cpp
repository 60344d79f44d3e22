/*
 * Toggles mushrooms with the left button while placing is on. Whether a square has one is read
 * from the board, but the change is made in the level's list, so each click ends with a board
 * update that brings the two together.
 */
#include "editor/modes/MushroomEditingController.h"

#include <algorithm>

#include "board/engine/QueryUtilities.h"
#include "board/model/kinds/Buried.h"
#include "editor/EditorController.h"
#include "editor/modes/ArtifactEditingController.h"
#include "editor/view/BoardMarks.h"
#include "kit/ValueType.h"

bool MushroomEditingController::HasMushroom(IntVector2 position) const {
    return bool(QueryUtilities::FindCell<MushroomtMainCellBase>(At(position)));
}

void MushroomEditingController::Update(float) {
    if (!IsPlacing()) return;
    for (const IntVector2 position : Clicks().leftClickedCellStacks) HandleClick(position);
}

void MushroomEditingController::HandleClick(IntVector2 position) {
    const int cellIndex = Level().IndexOf(position);
    // An existing mushroom is removed whether or not HasGround holds. A square with neither leaves
    // the list unchanged.
    if (HasMushroom(position))
        std::erase_if(Level().mushrooms, [&](const MushroomConfig& mushroom) { return mushroom.index == cellIndex; });
    else if (HasGround(position))
        Level().mushrooms.push_back({cellIndex});
    editorController.UpdateBoardFor(position);
}

void MushroomEditingController::Describe(Fields& field) { field("mushrooms", currentMode); }

void MushroomEditingController::OnEdited() {
    // Works in one direction: turning the placing of mushrooms off does not touch the artifact
    // mode.
    if (IsPlacing())
        editorController.GetSystem<ArtifactEditingController>()->SetMode(ArtifactEditingController::Mode::None);
}

void MushroomEditingController::ShowMarks(BoardMarks& marks) const {
    if (!IsPlacing()) return;
    for (const CellStack& cellStack : editorController.GetGameBoard().leftToRightTopDownCellStackArray)
        if (HasMushroom(cellStack.Position())) marks.Highlight(cellStack.Position());
}
