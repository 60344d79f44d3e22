#pragma once

#include <functional>
#include <vector>

#include "board/engine/GameplayController.h"
#include "board/model/kinds/Grounds.h"

// The river cells on which animals may swim: those that had neither a lily pad nor a bud when the level started. The
// level has one, GameplayController::Shared<RiverCells>().
class RiverCells {
  public:
    explicit RiverCells(GameplayController& gameplayController);

    // In random order: those that pass the test, that nobody holds, that are not about to be hit and under no table
    // cloth, nor under what a grass sack has hidden there.
    std::vector<Ptr<RiverCell>> FindAvailable(const std::function<bool(const CellStack&)>& test) const;

  private:
    bool IsAvailable(const CellStack& cellStack) const;

    GameplayController& gameplayController;
    std::vector<Ptr<RiverCell>> potentialRiverCells;
};
