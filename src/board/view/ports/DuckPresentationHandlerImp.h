#pragma once

#include "board/mechanics/DuckDestructionSystem.h"
#include "board/mechanics/DuckMovementSystem.h"
#include "board/view/ports/FlyingPort.h"

// A duck also swims from one square to another, under water.
class DuckPresentationHandlerImp : public FlyingPort,
                                   public DuckDestructionPresentationHandler,
                                   public DuckMovementPresentationHandler {
  public:
    void PlaceGeneratedTilesIn(Duck& duck, CellStack& origin, const std::vector<Ptr<CellStack>>& targets,
                               Delegate<int> onTargetReached, Delegate<> onCompleted) override;
    void StartRemoving(Duck& duck) override;
    void Move(const std::vector<SwimmingData<Duck>>& movementData,
              Delegate<const SwimmingData<Duck>&> onCompleted) override;
    void Describe(Fields& field) override;

  private:
    float scaleAmount = 1;  // of the items when they land
    float scaleSpeed = 0;   // seconds until they have it
};
