#pragma once

#include "board/model/CellAttachment.h"
#include "board/model/Direction.h"

// Closes an edge of its square until hits next to it have torn it.
class Rope : public HitableCellAttachment {
  public:
    Rope(GridPlacement placement, int initialLevel) : placement(placement), level(initialLevel) {}

    int CurrentLevel() const { return level; }
    void Hit() override { --level; }
    bool IsDestroyed() const override { return level < 1; }

    const GridPlacement placement;

  private:
    int level;
};
