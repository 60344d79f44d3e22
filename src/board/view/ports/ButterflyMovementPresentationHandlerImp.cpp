#include "board/view/ports/ButterflyMovementPresentationHandlerImp.h"

#include "kit/Type.h"

const Named<ButterflyMovementPresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.ButterflyMovementPresentationHandlerImp");
