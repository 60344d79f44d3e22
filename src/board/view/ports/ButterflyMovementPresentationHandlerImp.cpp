/*
 * Shows butterflies climbing by handing their movement groups to Climb in ClimberPort, which also
 * supplies the duration.
 */
#include "board/mechanics/ButterflyBoardMovementSystem.h"
#include "board/view/ports/ClimberPort.h"
#include "kit/Type.h"

namespace {

class ButterflyMovementPresentationHandlerImp : public ClimberPort, public ButterflyMovementPresentationHandler {
  public:
    void Move(const std::vector<MovementGroup>& movementGroups, Delegate<const MovementGroup&> onMoveCompleted,
              Delegate<> onCompleted) override {
        // Climb calls the first delegate once for each finished group and the second one after all
        // groups.
        Climb(movementGroups, std::move(onMoveCompleted), std::move(onCompleted));
    }
};

}  // namespace

const Named<ButterflyMovementPresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.ButterflyMovementPresentationHandlerImp");
