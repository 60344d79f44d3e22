#include "board/view/ports/BuoyantMovementPortImp.h"

#include "board/view/ports/Movements.h"
#include "kit/Type.h"

const Named<BuoyantMovementPortImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.BuoyantMovementPortImp");

void BuoyantMovementPortImp::Move(const std::vector<SwimmingData<Buoyant>>& movementsData,
                                  Delegate<const SwimmingData<Buoyant>&> onCompleted) {
    for (const SwimmingData<Buoyant>& movement : movementsData)
        Movements::Hop(*movement.swimmer, {*this, [movement, onCompleted] { onCompleted(movement); }}, "dive",
                       "surface");
}
