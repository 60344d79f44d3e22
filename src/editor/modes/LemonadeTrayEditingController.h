#pragma once

#include "board/model/kinds/LemonadeTray.h"
#include "editor/modes/PieceEditingController.h"

// The left button chooses the squares onto which a tray may throw, and the right one removes them.
class LemonadeTrayEditingController
    : public RecordEditingController<TileEditingController<LemonadeTray>, LemonadeTrayBoardSpecificConfig> {
  public:
    using RecordEditingController::RecordEditingController;
    void ShowMarks(BoardMarks& marks) const override;

  protected:
    std::string_view PieceName() const override { return "LemonadeTray"; }
    void HandleLeftClickForCellStack(IntVector2 position) override;
    void HandleRightClickForCellStack(IntVector2 position) override;

  private:
    bool IsTarget(IntVector2 position) const;
};
