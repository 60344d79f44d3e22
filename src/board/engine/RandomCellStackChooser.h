#pragma once

#include <functional>
#include <vector>

#include "board/model/GameBoard.h"
#include "kit/Random.h"

class GameplayController;

// Picks random squares that pass a test. The level has one, GameplayController::Shared<RandomCellStackChooser>().
class RandomCellStackChooser {
  public:
    using Validator = std::function<bool(CellStack&)>;

    explicit RandomCellStackChooser(GameplayController& gameplayController);
    RandomCellStackChooser(const CellStackBoard& cellStackBoard, Random& random);

    Ptr<CellStack> ChooseOne(const Validator& validator);
    // Distinct ones, fewer than count when not enough pass.
    std::vector<Ptr<CellStack>> Choose(int count, const Validator& validator);

  private:
    const CellStackBoard& cellStackBoard;
    Random& random;
    bool isLeftMove = true;  // changes with every pick, so that picks spread
};
