#pragma once

#include <functional>
#include <vector>

#include "board/model/GameBoard.h"
#include "kit/Random.h"

class GameplayController;

// Picks random squares that pass a test. Each level has one: GameplayController::Shared<RandomCellStackChooser>().
class RandomCellStackChooser {
  public:
    using Validator = std::function<bool(CellStack&)>;

    explicit RandomCellStackChooser(GameplayController& gameplayController);
    RandomCellStackChooser(const CellStackBoard& cellStackBoard, Random& random);

    Ptr<CellStack> ChooseOne(const Validator& validator);
    // Returns distinct squares, or fewer than count if not enough of them pass the test.
    std::vector<Ptr<CellStack>> Choose(int count, const Validator& validator);

  private:
    const CellStackBoard& cellStackBoard;
    Random& random;
    bool isLeftMove = true;  // the search direction alternates, so that picks spread
};
