#pragma once

#include <memory>

#include "board/model/Tile.h"
#include "kit/Signal.h"

namespace ObjectiveLeague {

// Counts what a league gives points for in the running level. What it still counts after the win gives no points.
class LeagueCount : public virtual Living {
  public:
    virtual int Get() const = 0;

    Signal<const Tile&, int> Counted;  // the piece at which to show it, and how many came at once
};

std::unique_ptr<LeagueCount> CountExplosives();   // that are made; larger ones count more
std::unique_ptr<LeagueCount> CountRainbowHits();  // each square that a rainbow strikes
std::unique_ptr<LeagueCount> CountCrop();         // clean beads of the harvest's colour that are destroyed

// The colour of the harvest, from assets/liveops/bumpercrop/Crop.json.
TileColor CropColor();

}  // namespace ObjectiveLeague
