#pragma once

#include <functional>
#include <vector>

#include "board/engine/GameplayController.h"
#include "board/model/kinds/Grounds.h"

// The river cells on which animals may swim: those that had neither a lily pad nor a bud when the level started. Each
// level has one: GameplayController::Shared<RiverCells>().
class RiverCells {
  public:
    explicit RiverCells(GameplayController& gameplayController);

    // Returns the available cells that pass the test, in random order. A cell is not available while it is locked,
    // about to be hit, or covered by a table cloth or by something that a grass sack has hidden there.
    std::vector<Ptr<RiverCell>> FindAvailable(const std::function<bool(const CellStack&)>& test) const;

  private:
    bool IsAvailable(const CellStack& cellStack) const;

    GameplayController& gameplayController;
    std::vector<Ptr<RiverCell>> potentialRiverCells;
};
