/*
 * Two tools, for vacuum cleaners and eight balls, that get their selection and editing from the
 * base templates. Each one only names its tile, the config that serves as its record and the name
 * to show; the one for vacuum cleaners draws numbers as well.
 */
#pragma once

#include "board/model/kinds/Countdowns.h"
#include "board/model/kinds/VacuumCleaner.h"
#include "editor/modes/PieceEditingController.h"

// Pieces that only have values to type.

class VacuumCleanerEditingController
    : public RecordEditingController<TileEditingController<VacuumCleaner>, VacuumCleanerBoardSpecificConfig> {
  public:
    using RecordEditingController::RecordEditingController;
    void ShowMarks(BoardMarks& marks) const override;  // how much each of them wants

  protected:
    std::string_view PieceName() const override { return "VacuumCleaner"; }
};

class EightBallEditingController
    : public RecordEditingController<TileEditingController<EightBall>, EightBallBoardSpecificConfig> {
  public:
    using RecordEditingController::RecordEditingController;

  protected:
    std::string_view PieceName() const override { return "EightBall"; }
};
