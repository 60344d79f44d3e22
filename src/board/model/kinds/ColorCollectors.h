/*
 * Defines two tiles whose progress is a set of remaining colours instead of a level. A hit passes
 * the accept checks, then InternalHit takes its colour out of the set and raises onColorRemoved.
 * An empty set ends the cake through IsDestroyed, while the beach ball only reports that it is
 * ready.
 */
#pragma once

#include "board/model/CompositeTile.h"
#include "board/model/components/Goals.h"
#include "kit/Ordered.h"
#include "kit/Random.h"
#include "kit/Signal.h"

// Pieces that have to be hit once in each of their colours.

class BeachBallMainTile : public CompositeTile {
  public:
    explicit BeachBallMainTile(const OrderedSet<TileColor>& initialColors)
        : CompositeTile(Size(2, 2)), remainingColors(initialColors) {}

    const OrderedSet<TileColor>& RemainingColors() const { return remainingColors; }
    bool IsReadyToBeDestoryed() const { return remainingColors.empty(); }

    Signal<TileColor> onColorRemoved;

  protected:
    bool InteralDoesAcceptDirectHit(HitCause) const override { return false; }
    // A colour that is already gone is refused, so a repeated side hit in it has no effect.
    bool InteralDoesAcceptSideHit(HitCause hitCause) const override { return remainingColors.contains(hitCause.color); }
    void InternalHit(HitType hitType, HitCause hitCause) override;

  private:
    OrderedSet<TileColor> remainingColors;
};

// A hit without a colour removes a random one.
class Cake : public Tile, public HitBasedGoalObject {
  public:
    explicit Cake(const OrderedSet<TileColor>& initialColors);

    const OrderedSet<TileColor>& RemainingColors() const { return remainingColors; }
    bool IsDestroyed() const override { return remainingColors.empty(); }

    Signal<TileColor> onColorRemoved;

  protected:
    bool InteralDoesAcceptSideHit(HitCause hitCause) const override { return remainingColors.contains(hitCause.color); }
    void InternalHit(HitType hitType, HitCause hitCause) override;

  private:
    // Taken from the newest LevelMemory on construction, so one must exist by then, and the
    // generator must outlive the cake.
    Random& random;
    OrderedSet<TileColor> remainingColors;
};
