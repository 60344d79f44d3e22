/*
 * Removes colours from beach balls and cakes as hits arrive, and tells listeners which colour
 * went.
 */
#include "board/model/kinds/ColorCollectors.h"

#include "board/model/LevelMemory.h"
#include "kit/Type.h"

const Named<BeachBallMainTile, CompositeTile> namedBeachBallMainTile("Zoror3.Game.Gameplay.Tiles.BeachBallMainTile");
const Named<Cake, Tile, HitBasedGoalObject> namedCake("Zoror3.Game.Gameplay.Tiles.Cake");

void BeachBallMainTile::InternalHit(HitType, HitCause hitCause) {
    remainingColors.erase(hitCause.color);
    // Raised after the erase, so the set has already lost this colour.
    onColorRemoved.Raise(hitCause.color);
}

Cake::Cake(const OrderedSet<TileColor>& initialColors)
    : random(LevelMemory::Newest().random), remainingColors(initialColors) {}

void Cake::InternalHit(HitType, HitCause hitCause) {
    TileColor color = hitCause.color;
    // The check for an empty set keeps Index from being asked to choose among zero colours.
    if (color == TileColor::None && !remainingColors.empty())
        color = remainingColors[random.Index(remainingColors.size())];
    // Still None here means that no colour was left, so no signal goes out.
    if (color == TileColor::None) return;
    remainingColors.erase(color);
    onColorRemoved.Raise(color);
}
