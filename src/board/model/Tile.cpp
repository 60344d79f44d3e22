/*
 * Decides which hits a Tile takes, links it to a TileStack from both sides and refreshes its
 * cached components.
 */
#include "board/model/Tile.h"

#include "board/model/TileStack.h"
#include "board/model/components/HitProperties.h"
#include "board/model/components/MatchingProperties.h"
#include "board/model/components/PhysicalProperties.h"
#include "kit/Type.h"

const Named<Tile> named("Zoror3.Game.Gameplay.Core.Tile");

bool Tile::DoesAcceptHit(HitType hitType, HitCause hitCause) const {
    switch (hitType) {
        case HitType::Direct:
            return InteralDoesAcceptDirectHit(hitCause);
        case HitType::Side:
            return InteralDoesAcceptSideHit(hitCause);
    }
    // Reached only for a HitType value outside the enum.
    return false;
}

void Tile::SetParent(TileStack& tileStack) {
    parent = tileStack;
    // Adds no second entry, so that the RemoveFirst in TryDetachFromParentTileStack leaves none
    // behind.
    if (!tileStack.followers.contains(*this)) tileStack.followers.push_back(*this);
}

bool Tile::TryDetachFromParentTileStack() {
    if (!parent) return true;
    // A tile that is still in the stack stays attached, and only a mere follower can leave.
    if (parent->Stack().contains(*this)) return false;
    parent->followers.RemoveFirst(*this);
    parent = nullptr;
    return true;
}

void Tile::OnComponentsChanged() {
    componentCache.colorComponent = GetComponent<TileColorComponent>();
    componentCache.tilePhysicalProperties = GetComponent<TilePhysicalProperties>();
    componentCache.tileHitProperties = GetComponent<TileHitProperties>();
}
