#pragma once

#include "board/model/TileStates.h"
#include "board/model/kinds/Connections.h"
#include "board/model/kinds/LingeringTile.h"

// Worn out, it takes the whole chain of boxes that it is sewn to with it.
class StitchBox : public LingeringTile {
  public:
    StitchBox(StitchBoxColor color, int level) : LingeringTile(level), color(color) {}

    StitchBoxColor GetColor() const { return color; }
    bool ShouldGetReadyForDestroy() const { return CurrentLevel() < 1; }

    Connections<StitchBox> connectedTiles;

  private:
    StitchBoxColor color;
};
