#pragma once

#include <vector>

#include "board/engine/TilePlacerPresentationHandler.h"
#include "foundation/platform/Base.h"

// Boosters and other gifts arrive on the board one after another, each in a burst of light.
class DefaultTilePlacingPresentationHandler : public Base, public DefaultTilePlacerPresentationHandler {
  public:
    void PlaceAll(std::span<const TileToPlace> tilesToPlace, Delegate<TileToPlace> onEachTilePlaced,
                  Delegate<> onCompleted) override;
    void PlaceSingle(Tile& tile, CellStack& target, Delegate<> onCompleted) override;
    void StopPlacing() { forceStop = true; }  // the tile under way is still placed, and onCompleted is still called

    void Describe(Fields& field) override;

  private:
    Routine Place(std::vector<TileToPlace> tiles, Delegate<TileToPlace> onPlaced, Delegate<> onCompleted, float delay);

    Ref<Node> effectMolde;
    Ref<Node> targetTransform;
    float initalDelay = 0;           // seconds
    float intervalDelay = 0;         // from one burst to the next
    float placementOffsetDelay = 0;  // from the burst to the tile, at most the interval
    bool forceStop = false;
};
