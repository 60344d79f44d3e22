/*
 * Declares the port through which garden generation asks for its tiles to be thrown, with the
 * throwing inherited from PlaceholderThrowingPort.
 */
#pragma once

#include "board/mechanics/GardenGenerationSystem.h"
#include "board/view/ports/PlaceholderThrowingPort.h"

class GardenGenerationPresentationHandlerImp : public PlaceholderThrowingPort,
                                               public GardenGenerationPresentationHandler {
  public:
    void PlaceGeneratedTiles(CellStack& origin, const std::vector<Ptr<CellStack>>& targets,
                             Delegate<int> onTargetReached, Delegate<> onCompleted) override;
};
