#include "board/model/kinds/ColoredBead.h"

void ColoredBead::SetDirtinessState(DirtinessState state) {
    dirtinessState = state;
    onDirtinessChanged.Raise(state);
}

void ColoredBead::InternalHit(HitType hitType, HitCause hitCause) {
    if (hitType == HitType::Direct && IsDirty() && hitCause.kind != HitCause::Kind::Match)
        SetDirtinessState(DirtinessState::Clean);
    else
        DecrementLevel();
}
