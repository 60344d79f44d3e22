#pragma once

#include "board/model/Tile.h"
#include "kit/Signal.h"

// Gives beads each time three hits have filled it. Hits never destroy it.
class Garden : public Tile {
  public:
    int FillLevel() const { return fillLevel; }
    bool IsFilled() const { return fillLevel > 2; }
    void Reset() {
        fillLevel = 0;
        onReset.Raise();
    }

    Signal<> onReset;

  protected:
    void InternalHit(HitType, HitCause) override { ++fillLevel; }

  private:
    int fillLevel = 0;
};
