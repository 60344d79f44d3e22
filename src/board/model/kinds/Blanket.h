#pragma once

#include "board/model/Tile.h"
#include "board/model/TileStates.h"
#include "board/model/kinds/Connections.h"
#include "kit/Ordered.h"
#include "kit/Random.h"

// Held down by ropes on some of its sides and corners. Its mechanic turns every hit on the blanket into one on a rope.
// Blankets that are sewn together are removed when none of them has a rope left.
class Blanket : public Tile {
  public:
    explicit Blanket(const OrderedMap<BlanketRopeDirection, int>& ropeHitsByDirection);

    // The ropes, each with the hits that it still endures.
    const OrderedMap<BlanketRopeDirection, int>& GetRopes() const { return ropeCurrentHits; }
    int GetRopeHitsRemaining(BlanketRopeDirection ropeDirection) const;
    void HitFromDirection(BlanketRopeDirection ropeDirection);

    // The rope that is reached by a hit from this side, or a random rope for Direction::None. Returns None if there is
    // no such rope left.
    BlanketRopeDirection GetActualHitDirection(Direction direction) const;
    BlanketRopeDirection GetRandomAvailableDirection() const;

    bool ShouldGetReadyForDestroy() const;
    void MarkAsDestroyed() { isDestroyed = true; }
    bool IsDestroyed() const override { return isDestroyed; }

    Connections<Blanket> connectedTiles;

  protected:
    // Hits do not lower its level, which tells a vacuum cleaner how often to hit it.
    void InternalHit(HitType, HitCause) override {}

  private:
    Random& random;
    OrderedMap<BlanketRopeDirection, int> ropeCurrentHits;
    bool isDestroyed = false;
};
