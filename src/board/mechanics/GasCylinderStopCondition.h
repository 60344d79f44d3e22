#pragma once

#include <vector>

#include "board/engine/StopConditinon.h"

class GasCylinder;

// Ends the level when the countdown of a gas cylinder has run out and the cylinder is at rest.
class GasCylinderStopCondition : public StopConditinon {
  public:
    explicit GasCylinderStopCondition(GameplayController& gameplayController);

    void Update(float dt) override;
    bool IsSatisfied() const override;
    void AddExtraMove(int moves) override;

  private:
    void FindRunOutCylinders();

    GameBoard& gameBoard;
    UserMovementData& userMovementData;
    const bool canAppear;
    std::vector<GasCylinder*> runOutCylinders;  // updated after each move, since only moves count down
};
