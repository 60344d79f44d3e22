/*
 * Edits the artifacts of the selected grass sack. Update first lets a left click select a sack,
 * then applies the same clicks to the artifact list in the way the current mode asks. The list
 * lives in record, where an artifact is identified by the index of its square, and each real
 * change ends in Store.
 */
#include "editor/modes/GrassSackEditingController.h"

#include <algorithm>

#include "editor/view/BoardMarks.h"
#include "kit/ValueType.h"

namespace {
constexpr int LargestArtifact = 4;
}

void GrassSackEditingController::OnActivated() {
    // The selection outlives deactivation, so the record is loaded again here in case the level
    // was changed in between.
    if (Selected()) OnSelected();
}

// The click that selects a sack is also applied to the square on which it was made.
void GrassSackEditingController::Update(float) {
    for (const IntVector2 position : Clicks().leftClickedCellStacks) HandleLeftClickForCellStack(position);
    if (!Selected()) return;
    if (currentMode == Mode::AddOrRemove) {
        for (const IntVector2 position : Clicks().leftClickedCellStacks) AddOrRemove(position, true);
        // Removals run after additions, so a square clicked with both buttons in one update ends
        // without an artifact.
        for (const IntVector2 position : Clicks().rightClickedCellStacks) AddOrRemove(position, false);
    }
    if (currentMode == Mode::ResizeOrRotate) {
        // The size goes round from 1 to 4: 3 % 4 + 1 is 4, and 4 % 4 + 1 is 1 again.
        for (const IntVector2 position : Clicks().leftClickedCellStacks)
            ChangeArtifactIn(position,
                             [](ArtifactData& artifact) { artifact.size = artifact.size % LargestArtifact + 1; });
        for (const IntVector2 position : Clicks().rightClickedCellStacks)
            ChangeArtifactIn(position, [](ArtifactData& artifact) {
                artifact.direction = artifact.direction == Direction::Right ? Direction::Down : Direction::Right;
            });
    }
}

Ptr<GrassSackArtifactData> GrassSackEditingController::ArtifactIn(IntVector2 position) {
    // The result points into the vector, so it is valid only until artifacts are added or erased.
    const auto found = std::ranges::find(record.artifactsData, Level().IndexOf(position), &ArtifactData::positionIndex);
    return found == record.artifactsData.end() ? nullptr : &*found;
}

void GrassSackEditingController::AddOrRemove(IntVector2 position, bool isAdding) {
    // Stops if the square is already as wanted. This keeps a second artifact from getting the same
    // index, and avoids a Store without a change.
    if (bool(ArtifactIn(position)) == isAdding) return;
    const int cellIndex = Level().IndexOf(position);
    if (isAdding)
        record.artifactsData.push_back({cellIndex, 1, Direction::Right});
    else
        std::erase_if(record.artifactsData,
                      [&](const ArtifactData& artifact) { return artifact.positionIndex == cellIndex; });
    Store();
}

// The changed artifact moves to the end of the list.
template <class Change>
void GrassSackEditingController::ChangeArtifactIn(IntVector2 position, Change change) {
    const Ptr<ArtifactData> found = ArtifactIn(position);
    if (!found) return;
    // A copy is needed because the erase below shifts the elements, after which found no longer
    // points to this artifact.
    ArtifactData changed = *found;
    change(changed);
    // Erasing has to come before the push, or the new entry would match the index and be erased
    // too.
    std::erase_if(record.artifactsData,
                  [&](const ArtifactData& artifact) { return artifact.positionIndex == changed.positionIndex; });
    record.artifactsData.push_back(changed);
    Store();
}

void GrassSackEditingController::Describe(Fields& field) { field("mode", currentMode); }

void GrassSackEditingController::ShowMarks(BoardMarks& marks) const {
    RecordEditingController::ShowMarks(marks);
    if (Selected())
        for (const ArtifactData& artifact : record.artifactsData)
            marks.ShowArtifact(Level().PositionOf(artifact.positionIndex), artifact.size, artifact.direction);
    // The counts come from the sacks on the board and appear with or without a selection, unlike
    // the artifacts above, which come from record.
    for (const CellStack& cellStack : editorController.GetGameBoard().leftToRightTopDownCellStackArray)
        if (const auto sack = QueryUtilities::FindTile<GrassSackMainTile>(cellStack))
            marks.Label(cellStack.Position(), std::to_string(sack->ArtifactsData().size()));
}
