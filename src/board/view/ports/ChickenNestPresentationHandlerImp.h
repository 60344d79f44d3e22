/*
 * Declares the port for a chicken nest's throws and its removal; throws report through delegates,
 * while StartRemoving reports nothing back.
 */
#pragma once

#include "board/mechanics/ChickenNestSystem.h"
#include "board/view/ports/PlaceholderThrowingPort.h"

class ChickenNestPresentationHandlerImp : public PlaceholderThrowingPort, public ChickenNestPresentationHandler {
  public:
    void PlaceGeneratedTilesIn(CellStack& origin, const std::vector<Ptr<CellStack>>& targets,
                               Delegate<int> onTargetReached, Delegate<> onCompleted) override;
    void StartRemoving(ChickenNest& chickenNest) override;
};
