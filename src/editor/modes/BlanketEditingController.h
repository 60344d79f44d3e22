#pragma once

#include "board/model/kinds/Blanket.h"
#include "editor/modes/ConnectingController.h"

// A rope without a direction is not written to the level yet.
class BlanketEditingController : public ConnectingController<Blanket, BlanketBoardSpecificConfig> {
  public:
    using ConnectingController::ConnectingController;

    void OnEdited() override;
    void ShowMarks(BoardMarks& marks) const override;  // shows which of them are sewn together

  protected:
    std::string_view PieceName() const override { return "Blanket"; }
    std::string ErrorForInvalidCellSelected() const override { return "ERROR: Invalid cell selected!"; }
    void OnSelected() override;
    BlanketBoardSpecificConfig Stored() const override;

  private:
    bool HasDuplicateRope() const;

    std::vector<BlanketBoardSpecificConfig::BlanketRopeConfig> acceptedRopes;
};
