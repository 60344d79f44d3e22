#pragma once

#include "board/model/kinds/Blanket.h"
#include "editor/modes/ConnectingController.h"

// A rope that still has no direction is no part of the level.
class BlanketEditingController : public ConnectingController<Blanket, BlanketBoardSpecificConfig> {
  public:
    using ConnectingController::ConnectingController;

    void OnEdited() override;
    void ShowMarks(BoardMarks& marks) const override;  // to which other one each of them is sewn

  protected:
    std::string_view PieceName() const override { return "Blanket"; }
    std::string ErrorForInvalidCellSelected() const override { return "ERROR: Invalid cell selected!"; }
    void OnSelected() override;
    BlanketBoardSpecificConfig Stored() const override;

  private:
    bool HasDuplicateRope() const;

    std::vector<BlanketBoardSpecificConfig::BlanketRopeConfig> acceptedRopes;
};
