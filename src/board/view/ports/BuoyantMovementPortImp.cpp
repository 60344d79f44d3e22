/*
 * Makes each swimmer hop, with "dive" and "surface" passed along to the hop, and reports each
 * movement separately when its hop is done. There is no signal for the whole batch, so an empty
 * list reports nothing.
 */
#include "board/mechanics/BuoyantMovementSystem.h"
#include "board/view/ports/Movements.h"
#include "foundation/platform/Base.h"
#include "kit/Type.h"

namespace {

class BuoyantMovementPortImp : public Base, public BuoyantMovementPort {
  public:
    void Move(const std::vector<SwimmingData<Buoyant>>& movementsData,
              Delegate<const SwimmingData<Buoyant>&> onCompleted) override;
};

const Named<BuoyantMovementPortImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.BuoyantMovementPortImp");

}  // namespace

void BuoyantMovementPortImp::Move(const std::vector<SwimmingData<Buoyant>>& movementsData,
                                  Delegate<const SwimmingData<Buoyant>&> onCompleted) {
    // Each callback holds its own copy of the movement, as the list may be gone when the hop ends.
    for (const SwimmingData<Buoyant>& movement : movementsData)
        Movements::Hop(*movement.swimmer, {*this, [movement, onCompleted] { onCompleted(movement); }}, "dive",
                       "surface");
}
