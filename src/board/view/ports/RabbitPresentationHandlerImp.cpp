#include "board/view/ports/RabbitPresentationHandlerImp.h"

#include "board/view/CellPresenter.h"
#include "board/view/ViewOf.h"
#include "board/view/pieces/RabbitTilePresenter.h"
#include "board/view/ports/Movements.h"
#include "kit/Type.h"

const Named<RabbitPresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.RabbitPresentationHandlerImp");

void RabbitPresentationHandlerImp::Move(const std::vector<RabbitMovementData>& movementsData,
                                        Delegate<const RabbitMovementData&> onCompleted) {
    for (const RabbitMovementData& movement : movementsData)
        Movements::Hop(*movement.rabbit, {*this, [movement, onCompleted] { onCompleted(movement); }});
}

void RabbitPresentationHandlerImp::Destroy(Rabbit& rabbit, Delegate<Rabbit&> onComplete) {
    ViewOf<RabbitTilePresenter>(rabbit).PlayDestroyAnimation({*this, [&rabbit, onComplete] { onComplete(rabbit); }});
}

void RabbitPresentationHandlerImp::Bounce(HedgeCell& hedgeCell) {
    hedgeCell.GetComponent<CellPresenter>()->Play("bounce");
}
