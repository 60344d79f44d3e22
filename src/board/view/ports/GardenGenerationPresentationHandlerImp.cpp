/*
 * Lets the tiles that a garden generates fly from its square to their targets. The throwing itself
 * and both callbacks are left to Throw of PlaceholderThrowingPort, so this class joins the rules'
 * interface to that shared base.
 */
#include "board/mechanics/GardenGenerationSystem.h"
#include "board/view/ports/PlaceholderThrowingPort.h"
#include "kit/Type.h"

namespace {

class GardenGenerationPresentationHandlerImp : public PlaceholderThrowingPort,
                                               public GardenGenerationPresentationHandler {
  public:
    void PlaceGeneratedTiles(CellStack& origin, const std::vector<Ptr<CellStack>>& targets,
                             Delegate<int> onTargetReached, Delegate<> onCompleted) override;
};

const Named<GardenGenerationPresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.GardenGenerationPresentationHandlerImp");

}  // namespace

void GardenGenerationPresentationHandlerImp::PlaceGeneratedTiles(CellStack& origin,
                                                                 const std::vector<Ptr<CellStack>>& targets,
                                                                 Delegate<int> onTargetReached,
                                                                 Delegate<> onCompleted) {
    // Both delegates are moved on, so they must not be used here after this call.
    Throw(origin, targets, std::move(onTargetReached), std::move(onCompleted));
}
