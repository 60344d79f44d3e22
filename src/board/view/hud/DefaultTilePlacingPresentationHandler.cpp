/*
 * Shows a burst of light at each target stack and, a moment later, reports the tile as placed.
 * PlaceAll and PlaceSingle both start the routine Place, which ends with onCompleted. It never
 * changes a stack itself, so the callbacks tell the caller when to act.
 */
#include "board/view/hud/DefaultTilePlacingPresentationHandler.h"

#include "board/model/CellStack.h"
#include "board/view/ViewOf.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<DefaultTilePlacingPresentationHandler, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.DefaultTilePlacingPresentationHandler");

void DefaultTilePlacingPresentationHandler::PlaceAll(std::span<const TileToPlace> tilesToPlace,
                                                     Delegate<TileToPlace> onEachTilePlaced, Delegate<> onCompleted) {
    // A flag left from an earlier StopPlacing would end this run after its first tile.
    forceStop = false;
    // The routine outlives this call, so it gets its own copy of what the span refers to.
    StartRoutine(Place({tilesToPlace.begin(), tilesToPlace.end()}, std::move(onEachTilePlaced), std::move(onCompleted),
                       initalDelay));
}

void DefaultTilePlacingPresentationHandler::PlaceSingle(Tile& tile, CellStack& target, Delegate<> onCompleted) {
    StartRoutine(Place({{tile, target}}, {}, std::move(onCompleted), 0));
}

Routine DefaultTilePlacingPresentationHandler::Place(std::vector<TileToPlace> tiles, Delegate<TileToPlace> onPlaced,
                                                     Delegate<> onCompleted, float delay) {
    for (const TileToPlace& tile : tiles) {
        if (delay > 0) co_await Seconds(delay);
        Node& effect = effectMolde->Copy(*targetTransform);
        effect.SetWorldPosition(ViewOf(*tile.targetCellStack).WorldPosition());
        effect.SetActive(true);
        co_await Seconds(placementOffsetDelay);
        onPlaced(tile);
        if (forceStop) break;
        // With an interval of 0.5 and an offset of 0.2 this waits 0.3, so bursts start 0.5 apart.
        delay = intervalDelay - placementOffsetDelay;
    }
    onCompleted();
}

void DefaultTilePlacingPresentationHandler::Describe(Fields& field) {
    Base::Describe(field);
    field("effectMolde", effectMolde);
    field("targetTransform", targetTransform);
    field("initalDelay", initalDelay);
    field("intervalDelay", intervalDelay);
    field("placementOffsetDelay", placementOffsetDelay);
}
