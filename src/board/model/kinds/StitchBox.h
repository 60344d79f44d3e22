#pragma once

#include "board/model/TileStates.h"
#include "board/model/kinds/Connections.h"
#include "board/model/kinds/LingeringTile.h"

// When a box is worn out, all boxes that are sewn together with it are destroyed, too.
class StitchBox : public LingeringTile {
  public:
    StitchBox(StitchBoxColor color, int level) : LingeringTile(level), color(color) {}

    StitchBoxColor GetColor() const { return color; }
    bool ShouldGetReadyForDestroy() const { return CurrentLevel() < 1; }

    Connections<StitchBox> connectedTiles;

  private:
    StitchBoxColor color;
};
