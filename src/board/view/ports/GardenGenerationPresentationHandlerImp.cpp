#include "board/view/ports/GardenGenerationPresentationHandlerImp.h"

void GardenGenerationPresentationHandlerImp::PlaceGeneratedTiles(CellStack& origin,
                                                                 const std::vector<Ptr<CellStack>>& targets,
                                                                 Delegate<int> onTargetReached,
                                                                 Delegate<> onCompleted) {
    Throw(origin, targets, std::move(onTargetReached), std::move(onCompleted));
}
