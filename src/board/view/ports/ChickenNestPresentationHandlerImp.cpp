#include "board/view/ports/ChickenNestPresentationHandlerImp.h"

#include "board/view/ViewOf.h"
#include "board/view/pieces/ChickenNestTilePresenter.h"
#include "kit/Type.h"

const Named<ChickenNestPresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.ChickenNestPresentationHandlerImp");

void ChickenNestPresentationHandlerImp::PlaceGeneratedTilesIn(CellStack& origin,
                                                              const std::vector<Ptr<CellStack>>& targets,
                                                              Delegate<int> onTargetReached, Delegate<> onCompleted) {
    Throw(origin, targets, std::move(onTargetReached), std::move(onCompleted));
}

void ChickenNestPresentationHandlerImp::StartRemoving(ChickenNest& chickenNest) {
    ViewOf<ChickenNestTilePresenter>(chickenNest).PlayDestroyingAnimation();
}
