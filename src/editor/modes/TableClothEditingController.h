/*
 * Edits the values of a table cloth as one record, while the base classes take care of the
 * selection.
 */
#pragma once

#include "board/model/kinds/TableCloth.h"
#include "editor/modes/PieceEditingController.h"

class TableClothEditingController
    : public RecordEditingController<TileEditingController<TableClothMainTile>, TableClothBoardSpecificConfig> {
  public:
    using RecordEditingController::RecordEditingController;
    std::vector<std::string> OptionsOf(std::string_view field) const override;  // whatever can be a goal

  protected:
    std::string_view PieceName() const override { return "TableCloth"; }
    // Fits the size to the board from the selected square, so a square must be selected.
    void Correct() override { record.size = WithinBoard(Level(), *Selected(), record.size); }
};
