#pragma once

#include "board/model/Tile.h"
#include "board/model/TileColor.h"
#include "board/model/components/Goals.h"

// Swims on the river. A hit from the side must have its colour to hurt it.
class Buoyant : public Tile, public DestructionBasedGoalObject {
  public:
    explicit Buoyant(TileColor color) : color(color) {}

    TileColor Color() const { return color; }

    void IncrementWaitingTurns() { ++turnsWaited; }
    int TurnsWaited() const { return turnsWaited; }
    void ResetWaiting() { turnsWaited = 0; }

  protected:
    bool InteralDoesAcceptSideHit(HitCause hitCause) const override {
        return hitCause.color != TileColor::None && hitCause.color == color;
    }

  private:
    TileColor color;
    int turnsWaited = 0;
};
