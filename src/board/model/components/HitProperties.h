#pragma once

#include "foundation/base/ComponentSystem.h"

// Which hits may be aimed at a tile at all, before the tile itself is asked.
class TileHitProperties : public Component {
  public:
    virtual bool AcceptsDirectHit() const = 0;
    virtual bool AcceptsSideHit() const = 0;
    virtual bool SuppressesHitToSideHit() const = 0;  // matches and rainbows that hit it spare its neighbours
    virtual bool PropagatesHitToCell() const = 0;     // lets hits reach the floor if it is alone in its stack
};

class DefaultTileHitProperties : public TileHitProperties {
  public:
    DefaultTileHitProperties(bool acceptsDirectHit, bool acceptsSideHit, bool suppressesHitToSideHit,
                             bool propagatesHitToCell)
        : acceptsDirectHit(acceptsDirectHit),
          acceptsSideHit(acceptsSideHit),
          suppressesHitToSideHit(suppressesHitToSideHit),
          propagatesHitToCell(propagatesHitToCell) {}

    bool AcceptsDirectHit() const override { return acceptsDirectHit; }
    bool AcceptsSideHit() const override { return acceptsSideHit; }
    bool SuppressesHitToSideHit() const override { return suppressesHitToSideHit; }
    bool PropagatesHitToCell() const override { return propagatesHitToCell; }

  private:
    bool acceptsDirectHit;
    bool acceptsSideHit;
    bool suppressesHitToSideHit;
    bool propagatesHitToCell;
};
