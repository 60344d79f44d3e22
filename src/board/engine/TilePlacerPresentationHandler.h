#pragma once

#include <span>

#include "board/engine/PresentationHandler.h"
#include "kit/Delegate.h"
#include "kit/Ptr.h"

class CellStack;
class Tile;

struct TileToPlace {
    Ptr<Tile> tile;
    Ptr<CellStack> targetCellStack;
};

class TilePlacerPresentationHandler : public virtual PresentationHandler {
  public:
    // Lets the tiles arrive one after another. Calls onEachTilePlaced as each one lands, and onCompleted after the
    // last. The list stays valid until then.
    virtual void PlaceAll(std::span<const TileToPlace> tilesToPlace, Delegate<TileToPlace> onEachTilePlaced,
                          Delegate<> onCompleted) = 0;
};

class DefaultTilePlacerPresentationHandler : public TilePlacerPresentationHandler {
  public:
    virtual void PlaceSingle(Tile& tile, CellStack& target, Delegate<> onCompleted) = 0;
};
