/*
 * Declares one object that serves the movement, destruction and hint ports of rabbits. The
 * callbacks of Move and Destroy say which movement or rabbit is meant, so one delegate can serve
 * several of them; Bounce has no callback.
 */
#pragma once

#include "board/mechanics/RabbitDestructionSystem.h"
#include "board/mechanics/RabbitHintSystem.h"
#include "board/mechanics/RabbitMovementSystem.h"
#include "foundation/platform/Base.h"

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
