#include "board/view/ports/BuoyantMovementPortImp.h"

#include "board/view/ports/Movements.h"

void BuoyantMovementPortImp::Move(const std::vector<SwimmingData<Buoyant>>& movementsData,
                                  Delegate<const SwimmingData<Buoyant>&> onCompleted) {
    for (const SwimmingData<Buoyant>& movement : movementsData)
        Movements::Hop(*movement.swimmer, {*this, [movement, onCompleted] { onCompleted(movement); }}, "dive",
                       "surface");
}
