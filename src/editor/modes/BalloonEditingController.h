#pragma once

#include "board/model/kinds/Balloon.h"
#include "editor/modes/PieceEditingController.h"

// The left button ties squares around a balloon to it, and the right one releases them.
class BalloonEditingController
    : public RecordEditingController<TileEditingController<BalloonMainTile>, BalloonBoardSpecificConfig> {
  public:
    using RecordEditingController::RecordEditingController;
    std::string Description() const override;

  protected:
    std::string_view PieceName() const override { return "Balloon"; }
    void HandleLeftClickForCellStack(IntVector2 position) override;
    void HandleRightClickForCellStack(IntVector2 position) override;

  private:
    bool IsTied(IntVector2 position) const;
};
