#pragma once

#include "board/model/CellAttachment.h"
#include "board/model/Direction.h"

// Closes an edge of its square for good.
class Wall : public CellAttachment {
  public:
    explicit Wall(GridPlacement placement) : placement(placement) {}

    const GridPlacement placement;
};
