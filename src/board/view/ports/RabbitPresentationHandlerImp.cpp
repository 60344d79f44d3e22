/*
 * Shows rabbits hopping and being destroyed, and hedge cells bouncing, as one object behind three
 * ports of the rules. A move goes through Movements::Hop, which calls back between the
 * disappearing and the appearing clip, so the rules can move the rabbit while it is hidden.
 * Destruction calls back through the rabbit's presenter, and a bounce doesn't call back at all.
 */
#include "board/mechanics/RabbitDestructionSystem.h"
#include "board/mechanics/RabbitHintSystem.h"
#include "board/mechanics/RabbitMovementSystem.h"
#include "board/view/CellPresenter.h"
#include "board/view/ViewOf.h"
#include "board/view/pieces/RabbitTilePresenter.h"
#include "board/view/ports/Movements.h"
#include "foundation/platform/Base.h"
#include "kit/Type.h"

namespace {

class RabbitPresentationHandlerImp : public Base,
                                     public RabbitMovementPresentationHandler,
                                     public RabbitDestructionPresentaionHandler,
                                     public RabbitHintPresentationHandler {
  public:
    void Move(const std::vector<RabbitMovementData>& movementsData,
              Delegate<const RabbitMovementData&> onCompleted) override;
    void Destroy(Rabbit& rabbit, Delegate<Rabbit&> onComplete) override;
    void Bounce(HedgeCell& hedgeCell) override;
};

const Named<RabbitPresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.RabbitPresentationHandlerImp");

}  // namespace

void RabbitPresentationHandlerImp::Move(const std::vector<RabbitMovementData>& movementsData,
                                        Delegate<const RabbitMovementData&> onCompleted) {
    // All the hops are started in one go and each reports for itself, so an empty list brings no
    // call. The lambda copies the movement, because the vector is only borrowed and may be gone
    // when a rabbit is hidden.
    for (const RabbitMovementData& movement : movementsData)
        Movements::Hop(*movement.rabbit, {*this, [movement, onCompleted] { onCompleted(movement); }});
}

void RabbitPresentationHandlerImp::Destroy(Rabbit& rabbit, Delegate<Rabbit&> onComplete) {
    // The rules wait for onComplete, so it has to be called without a presenter too; in that case
    // it runs before Destroy returns.
    if (const auto view = As<RabbitTilePresenter>(PresenterOf(rabbit)))
        view->PlayDestroyAnimation({*this, [&rabbit, onComplete] { onComplete(rabbit); }});
    else  // it has left the board together with what lay on it
        onComplete(rabbit);
}

void RabbitPresentationHandlerImp::Bounce(HedgeCell& hedgeCell) {
    hedgeCell.GetComponent<CellPresenter>()->Play("bounce");
}
