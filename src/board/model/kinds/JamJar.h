#pragma once

#include "board/model/Tile.h"
#include "board/model/TileColor.h"
#include "board/model/components/Goals.h"

// The first match beside the jar fills it with the colour of the match. A full jar breaks when it is hit directly, or
// from the side by the same colour.
class JamJar : public Tile, public DestructionBasedGoalObject {
  public:
    static constexpr int INITIAL_LEVEL = 2;

    JamJar() : Tile(INITIAL_LEVEL) {}

    TileColor FilledColor() const { return filledColor; }
    bool IsFilled() const { return CurrentLevel() < INITIAL_LEVEL; }

  protected:
    bool InteralDoesAcceptDirectHit(HitCause) const override { return IsFilled(); }
    bool InteralDoesAcceptSideHit(HitCause hitCause) const override {
        return hitCause.color != TileColor::None && (!IsFilled() || hitCause.color == filledColor);
    }
    void InternalHit(HitType hitType, HitCause hitCause) override {
        if (hitType == HitType::Side && !IsFilled()) filledColor = hitCause.color;
        DecrementLevel();
    }

  private:
    TileColor filledColor = TileColor::None;
};
