#pragma once

#include "board/model/kinds/LemonadeTray.h"
#include "editor/modes/PieceEditingController.h"

// The squares onto which a tray may throw are chosen with the left button, and taken back with the right one.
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
