/*
 * Defines cells that hits wear away, each holding its own state instead of sharing a counter in
 * Cell. Hit lowers a level or sets a flag, and IsDestroyed reads it. Grass can also grow back, up
 * to its maximum.
 */
#pragma once

#include <algorithm>

#include "board/model/Cell.h"
#include "board/model/components/Goals.h"
#include "kit/Signal.h"

// What grows over the ground until hits have cleared it.

class GrassCell : public Cell {
  public:
    // Both names inside min are the parameters, so the order of the members does not matter. Level
    // 5 with a maximum of 3 starts at 3.
    GrassCell(int level, int maxLevel) : level(std::min(level, maxLevel)), maxLevel(maxLevel) {}

    int CurrentLevel() const { return level; }
    void IncreaseLevel(int levelUpAmount) {
        // From level 2 with a maximum of 4, adding 3 gives 4.
        level = std::min(level + levelUpAmount, maxLevel);
        // Raised even when the level was already at its maximum.
        onLevelIncreased.Raise();
    }
    bool HasUnderlyingMushroom() const;

    bool CanContainTile() const override { return true; }
    void Hit() override { --level; }
    bool IsDestroyed() const override { return level < 1; }

    Signal<> onLevelIncreased;

  protected:
    bool InteralDoesAcceptDirectHit() const override { return true; }
    // Unlike a hedge, grass is not worn down by hits on neighbouring squares.
    bool InteralDoesAcceptSideHit() const override { return false; }

  private:
    int level;
    int maxLevel;
};

// Tiles cannot stand on it.
class HedgeCell : public Cell, public DestructionBasedGoalObject {
  public:
    explicit HedgeCell(int level) : level(level) {}

    int CurrentLevel() const { return level; }

    bool CanContainTile() const override { return false; }
    void Hit() override { --level; }
    // A hedge of level 2 survives the first hit at 1 and is gone at 0.
    bool IsDestroyed() const override { return level < 1; }

  protected:
    bool InteralDoesAcceptDirectHit() const override { return true; }
    bool InteralDoesAcceptSideHit() const override { return true; }

  private:
    int level;
};

class IvyRootCell : public Cell, public SpreadingGoalObject {
  public:
    bool CanContainTile() const override { return true; }
    // There is no level, so a single hit is enough.
    void Hit() override { isDestroyed = true; }
    bool IsDestroyed() const override { return isDestroyed; }

  protected:
    bool InteralDoesAcceptDirectHit() const override { return true; }
    bool InteralDoesAcceptSideHit() const override { return false; }

  private:
    bool isDestroyed = false;
};
