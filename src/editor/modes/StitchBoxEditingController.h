/*
 * Lets stitch boxes be connected to other squares; the base class does the connecting and gets
 * from here just the name and the message for a square that cannot be chosen.
 */
#pragma once

#include "board/model/kinds/StitchBox.h"
#include "editor/modes/ConnectingController.h"

class StitchBoxEditingController : public ConnectingController<StitchBox, StitchBoxBoardSpecificConfig> {
  public:
    using ConnectingController::ConnectingController;

  protected:
    std::string_view PieceName() const override { return "StitchBox"; }
    std::string ErrorForInvalidCellSelected() const override {
        return "Select an adjacent vertical/horizontal cell in order to add a StitchBox connected tile.";
    }
};
