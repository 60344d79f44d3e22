/*
 * Lets a vase show that one of its flowers has been consumed, by passing the flower on to the
 * vase's presenter. The port has no delegate, so the rules go on without waiting for the
 * animation.
 */
#include "board/mechanics/VaseSystem.h"
#include "board/view/ViewOf.h"
#include "board/view/pieces/VaseTilePresenter.h"
#include "foundation/platform/Base.h"
#include "kit/Type.h"

namespace {

class VasePresentationHandlerImp : public Base, public VasePresentationHandler {
  public:
    void OnFlowerConsumed(Vase& vase, VaseFlower& consumedFlower) override;
};

const Named<VasePresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.VasePresentationHandlerImp");

}  // namespace

void VasePresentationHandlerImp::OnFlowerConsumed(Vase& vase, VaseFlower& consumedFlower) {
    ViewOf<VaseTilePresenter>(vase).AnimateFlowerConsumption(consumedFlower);
}
