#pragma once

#include <vector>

#include "board/engine/StopConditinon.h"

class GasCylinder;

// A gas cylinder at rest whose countdown has run out.
class GasCylinderStopCondition : public StopConditinon {
  public:
    explicit GasCylinderStopCondition(GameplayController& gameplayController);

    void Update(float dt) override;
    bool IsSatisfied() const override;
    void AddExtraMove(int moves) override;

  private:
    void CollectThoseRunOut();

    GameBoard& gameBoard;
    UserMovementData& userMovementData;
    const bool canAppear;
    std::vector<GasCylinder*> runOut;  // looked for after each move, since only moves count down
};
