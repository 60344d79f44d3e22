#pragma once

#include <vector>

#include "board/engine/GameplayController.h"
#include "board/model/GameBoard.h"
#include "board/model/kinds/Animals.h"
#include "board/model/kinds/Growths.h"

// The rabbits of a level and the hedges in which they live, for the systems that catch, move and show them. A rabbit
// can be seen when its hedge is down to level 1, and is caught when the hedge is gone. Each level has one:
// GameplayController::Shared<Rabbits>().
class Rabbits {
  public:
    explicit Rabbits(GameplayController& gameplayController);

    // Finds the hedges that a rabbit may hop to, and gives each free rabbit the level of its hedge.
    void Update();
    void Remove(Rabbit& rabbit);

    const std::vector<Ptr<Rabbit>>& All() const { return rabbits; }
    const std::vector<Ptr<HedgeCell>>& PotentialTargetCells() const { return potentialRabbitTargetCells; }

    static Ptr<HedgeCell> GetHedgeCell(const Rabbit& rabbit);  // null if it has none, or is off the board
    static int GetHedgeCellLevel(const Rabbit& rabbit);        // 0 if it has none
    static bool IsFree(const Rabbit& rabbit);                  // nothing lies on it, and its square is not locked

  private:
    GameBoard& gameBoard;
    std::vector<Ptr<Rabbit>> rabbits;
    std::vector<Ptr<HedgeCell>> potentialRabbitTargetCells;
};
