/*
 * Counts accepted hits on a two by two tray and signals a pop for each full set of three while
 * lemonades remain.
 */
#include "board/model/kinds/LemonadeTray.h"

#include "kit/Type.h"

const Named<LemonadeTray, CompositeTile> named("Zoror3.Game.Gameplay.Tiles.LemonadeTray");

LemonadeTray::LemonadeTray(int lemonadeCount, const OrderedSet<IntVector2>& targets)
    : CompositeTile(Size(2, 2)), remainingLemonadesToPop(lemonadeCount), targetCellsToGenerateLemonade(targets) {}

void LemonadeTray::InternalHit(HitType, HitCause) {
    isHitted = canGetHit();
    if (!isHitted) return;
    ++currentInternalHitsCount;
    if (IsEmpty() || currentInternalHitsCount < HITS_NEEDED_TO_POP) return;
    currentInternalHitsCount = 0;
    --remainingLemonadesToPop;
    // The count is already lowered, so listeners to the last pop find the tray empty before
    // onLemonadesFinished is raised.
    onLemonadePopped.Raise();
    if (IsEmpty()) onLemonadesFinished.Raise();
}
