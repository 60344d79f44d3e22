/*
 * Throws the pieces of a chicken nest onto their target squares and starts the nest's destroying
 * animation. The throwing itself is done by PlaceholderThrowingPort, which gets the origin, the
 * targets and both delegates unchanged. The two methods share no state of this class, and no order
 * between them is enforced here.
 */
#include "board/mechanics/ChickenNestSystem.h"
#include "board/view/ViewOf.h"
#include "board/view/pieces/ChickenNestTilePresenter.h"
#include "board/view/ports/PlaceholderThrowingPort.h"
#include "kit/Type.h"

namespace {

class ChickenNestPresentationHandlerImp : public PlaceholderThrowingPort, public ChickenNestPresentationHandler {
  public:
    void PlaceGeneratedTilesIn(CellStack& origin, const std::vector<Ptr<CellStack>>& targets,
                               Delegate<int> onTargetReached, Delegate<> onCompleted) override;
    void StartRemoving(ChickenNest& chickenNest) override;
};

const Named<ChickenNestPresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.ChickenNestPresentationHandlerImp");

}  // namespace

void ChickenNestPresentationHandlerImp::PlaceGeneratedTilesIn(CellStack& origin,
                                                              const std::vector<Ptr<CellStack>>& targets,
                                                              Delegate<int> onTargetReached, Delegate<> onCompleted) {
    Throw(origin, targets, std::move(onTargetReached), std::move(onCompleted));
}

void ChickenNestPresentationHandlerImp::StartRemoving(ChickenNest& chickenNest) {
    // There is no delegate to call, so the caller gets no notice of the animation's end.
    ViewOf<ChickenNestTilePresenter>(chickenNest).PlayDestroyingAnimation();
}
