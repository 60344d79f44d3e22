#pragma once

#include "board/model/HitCause.h"
#include "foundation/base/ComponentSystem.h"
#include "kit/Signal.h"

class TileColorComponent;
class TileHitProperties;
class TilePhysicalProperties;
class TileStack;

struct TileComponentCache {
    Ptr<TileColorComponent> colorComponent;
    Ptr<TilePhysicalProperties> tilePhysicalProperties;
    Ptr<TileHitProperties> tileHitProperties;
};

// A layer of a tile stack. Its class decides which hits it accepts and what they do. Its level is the number of hits
// that it still endures.
class Tile : public BasicEntity {
  public:
    explicit Tile(int initialLevel = 1) : level(initialLevel) {}

    // Hit does not check whether the tile accepts the hit.
    bool DoesAcceptHit(HitType hitType, HitCause hitCause) const;
    void Hit(HitType hitType, HitCause hitCause) { InternalHit(hitType, hitCause); }
    virtual bool IsDestroyed() const { return level < 1; }
    void ForceDestroy() { level = 0; }

    int CurrentLevel() const { return level; }
    void SetLevel(int newLevel) { level = newLevel; }
    void DecrementLevel() { --level; }

    // The tile stack into which it was last put. A tile that was popped keeps its parent until it detaches.
    Ptr<TileStack> Parent() const { return parent; }
    void SetParent(TileStack& tileStack);
    // Returns false if the parent still holds the tile.
    bool TryDetachFromParentTileStack();

    Signal<Tile&> onParentTileStackDestroyed;
    TileComponentCache componentCache;

  protected:
    virtual bool InteralDoesAcceptDirectHit(HitCause hitCause) const { return true; }
    virtual bool InteralDoesAcceptSideHit(HitCause hitCause) const { return true; }
    virtual void InternalHit(HitType hitType, HitCause hitCause) { --level; }
    void OnComponentsChanged() override;

  private:
    int level;
    Ptr<TileStack> parent;
};
