#include "board/view/ports/VasePresentationHandlerImp.h"

#include "board/view/ViewOf.h"
#include "board/view/pieces/VaseTilePresenter.h"
#include "kit/Type.h"

const Named<VasePresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.VasePresentationHandlerImp");

void VasePresentationHandlerImp::OnFlowerConsumed(Vase& vase, VaseFlower& consumedFlower) {
    ViewOf<VaseTilePresenter>(vase).AnimateFlowerConsumption(consumedFlower);
}
