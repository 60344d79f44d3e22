#include "board/view/ports/RabbitPresentationHandlerImp.h"

#include "board/view/CellPresenter.h"
#include "board/view/ViewOf.h"
#include "board/view/pieces/RabbitTilePresenter.h"
#include "board/view/ports/Movements.h"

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
