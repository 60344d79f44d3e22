#pragma once

#include <memory>

#include "board/model/Tile.h"
#include "kit/Signal.h"

namespace ObjectiveLeague {

// What a league gives points for, added up in the running level. What the pieces left over make after the win counts
// here, too, but no more for the league.
class LeagueCount : public virtual Living {
  public:
    virtual int Get() const = 0;

    Signal<const Tile&, int> Counted;  // at which piece it can be shown, and how much came at once
};

std::unique_ptr<LeagueCount> CountExplosives();   // that are made, the larger ones more
std::unique_ptr<LeagueCount> CountRainbowHits();  // each square that a rainbow strikes
std::unique_ptr<LeagueCount> CountCrop();         // clean beads of the harvest's colour that are destroyed

// Of the harvest: assets/liveops/bumpercrop/Crop.json
TileColor CropColor();

}  // namespace ObjectiveLeague
