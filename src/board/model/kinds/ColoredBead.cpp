/*
 * Applies hits to beads and announces changes of their dirt.
 */
#include "board/model/kinds/ColoredBead.h"

#include "kit/Type.h"

const Named<CatColoredBead, Tile> namedCatColoredBead("Zoror3.Game.Gameplay.Tiles.CatColoredBead");
const Named<ColoredBead, Tile, DestructionBasedGoalObject> namedColoredBead("Zoror3.Game.Gameplay.Tiles.ColoredBead");

void ColoredBead::SetDirtinessState(DirtinessState state) {
    // Stored before the signal, which is raised even if the state stays the same.
    dirtinessState = state;
    onDirtinessChanged.Raise(state);
}

void ColoredBead::InternalHit(HitType hitType, HitCause hitCause) {
    // Cleaning uses up the hit and leaves the level alone.
    if (hitType == HitType::Direct && IsDirty() && hitCause.kind != HitCause::Kind::Match)
        SetDirtinessState(DirtinessState::Clean);
    else
        DecrementLevel();
}
