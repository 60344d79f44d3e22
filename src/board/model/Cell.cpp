/*
 * Passes the question to the check for the given hit type, and refuses any value outside the enum.
 */
#include "board/model/Cell.h"

#include "kit/Type.h"

const Named<Cell> named("Zoror3.Game.Gameplay.Core.Cell");

bool Cell::DoesAcceptHit(HitType hitType) const {
    switch (hitType) {
        case HitType::Direct:
            return InteralDoesAcceptDirectHit();
        case HitType::Side:
            return InteralDoesAcceptSideHit();
    }
    return false;
}
