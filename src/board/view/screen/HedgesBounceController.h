#pragma once

#include <unordered_map>

#include "board/engine/GameplayController.h"
#include "foundation/platform/Base.h"

class HedgeCell;

// Lets hedges give way when tiles fall through them.
class HedgesBounceController : public Base {
  public:
    void Setup(GameplayController& gameplayController);

  protected:
    void Update() override;

  private:
    Ptr<const GameBoard> gameBoard;
    std::unordered_map<const HedgeCell*, const TileStack*> lastBounced;  // each tile bounces a hedge once
};
