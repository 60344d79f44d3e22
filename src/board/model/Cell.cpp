#include "board/model/Cell.h"

bool Cell::DoesAcceptHit(HitType hitType) const {
    switch (hitType) {
        case HitType::Direct:
            return InteralDoesAcceptDirectHit();
        case HitType::Side:
            return InteralDoesAcceptSideHit();
    }
    return false;
}
