#include "board/view/ports/GardenGenerationPresentationHandlerImp.h"

#include "kit/Type.h"

const Named<GardenGenerationPresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.GardenGenerationPresentationHandlerImp");

void GardenGenerationPresentationHandlerImp::PlaceGeneratedTiles(CellStack& origin,
                                                                 const std::vector<Ptr<CellStack>>& targets,
                                                                 Delegate<int> onTargetReached,
                                                                 Delegate<> onCompleted) {
    Throw(origin, targets, std::move(onTargetReached), std::move(onCompleted));
}
