/*
 * Edits the size and flowers of a vase as one record, with a choice of colours and a correction
 * added to what the base classes do.
 */
#pragma once

#include "board/model/kinds/Vase.h"
#include "editor/modes/PieceEditingController.h"

// New flowers get a random colour.
class VaseEditingController : public RecordEditingController<TileEditingController<Vase>, VaseBoardSpecificConfig> {
  public:
    using RecordEditingController::RecordEditingController;
    std::vector<std::string> OptionsOf(std::string_view field) const override;

  protected:
    std::string_view PieceName() const override { return "Vase"; }
    void Correct() override;
};
