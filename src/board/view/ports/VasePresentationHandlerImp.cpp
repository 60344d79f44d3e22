#include "board/view/ports/VasePresentationHandlerImp.h"

#include "board/view/ViewOf.h"
#include "board/view/pieces/VaseTilePresenter.h"

void VasePresentationHandlerImp::OnFlowerConsumed(Vase& vase, VaseFlower& consumedFlower) {
    ViewOf<VaseTilePresenter>(vase).AnimateFlowerConsumption(consumedFlower);
}
