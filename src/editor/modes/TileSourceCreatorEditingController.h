#pragma once

#include "board/model/kinds/TileSources.h"
#include "editor/modes/PieceEditingController.h"

class TileSourceSelectingController : public PieceEditingController {
  public:
    using PieceEditingController::PieceEditingController;

    bool CanSelect(const CellStack& cellStack) const override { return cellStack.HasAttachment<TileSourceCreator>(); }

  protected:
    std::string_view PieceName() const override { return "TileSourceCreator"; }
};

// A source that has not been chosen yet is not written to the level.
class TileSourceCreatorEditingController
    : public RecordEditingController<TileSourceSelectingController, TileSourceCreatorSpecificConfig> {
  public:
    using RecordEditingController::RecordEditingController;
    std::vector<std::string> OptionsOf(std::string_view field) const override;  // everything that sources can make

  protected:
    TileSourceCreatorSpecificConfig Stored() const override;
};
