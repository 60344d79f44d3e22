#pragma once

#include "board/engine/StopConditinon.h"
#include "board/model/GameBoard.h"

// A gas cylinder at rest whose countdown has run out.
class GasCylinderStopCondition : public StopConditinon {
  public:
    explicit GasCylinderStopCondition(GameBoard& gameBoard) : gameBoard(gameBoard) {}

    bool IsSatisfied() const override;
    void AddExtraMove(int moves) override;

  private:
    GameBoard& gameBoard;
};
