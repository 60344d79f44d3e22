/*
 * Edits the ropes of a blanket and keeps two of them from sharing a direction. acceptedRopes holds
 * the last list that passed the check: selecting a blanket fills it, and each edit either replaces
 * it or is undone from it.
 */
#include "editor/modes/BlanketEditingController.h"

#include <algorithm>

#include "editor/view/BoardMarks.h"

namespace {
constexpr std::size_t MostRopes = 8;  // one for each side and corner
}

void BlanketEditingController::OnSelected() {
    ConnectingController::OnSelected();
    // The base call has to come first, as it loads the record that is copied here.
    acceptedRopes = record.RopeConfigs;
}

void BlanketEditingController::OnEdited() {
    if (HasDuplicateRope()) {
        // Only the ropes go back. The return skips the base OnEdited, so nothing of a refused edit
        // is stored.
        record.RopeConfigs = acceptedRopes;
        editorController.Changed.Raise();
        return editorController.Refused.Raise(
            "ERROR: Duplicate rope direction! Each direction can only have one rope.");
    }
    record.RopeConfigs.resize(std::min(record.RopeConfigs.size(), MostRopes));
    acceptedRopes = record.RopeConfigs;
    ConnectingController::OnEdited();
}

bool BlanketEditingController::HasDuplicateRope() const {
    for (const auto& rope : record.RopeConfigs)
        if (rope.ropeDirection != BlanketRopeDirection::None &&
            std::ranges::count(record.RopeConfigs, rope.ropeDirection,
                               &BlanketBoardSpecificConfig::BlanketRopeConfig::ropeDirection) > 1)
            return true;
    return false;
}

BlanketBoardSpecificConfig BlanketEditingController::Stored() const {
    BlanketBoardSpecificConfig stored = record;
    // Filters a copy, so a rope without a direction stays in record and can still be given one in
    // the panel.
    std::erase_if(stored.RopeConfigs,
                  [](const auto& rope) { return rope.ropeDirection == BlanketRopeDirection::None; });
    return stored;
}

void BlanketEditingController::ShowMarks(BoardMarks& marks) const {
    ConnectingController::ShowMarks(marks);
    for (const CellStack& cellStack : editorController.GetGameBoard().leftToRightTopDownCellStackArray) {
        const auto blanket = QueryUtilities::FindTile<Blanket>(cellStack);
        if (blanket && !blanket->connectedTiles.empty())
            marks.Connect(cellStack.Position(), blanket->connectedTiles.begin()->tile->Parent()->Parent()->Position());
    }
}
