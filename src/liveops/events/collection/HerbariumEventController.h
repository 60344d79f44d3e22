/*
 * Connects the board to the collection: the counter values tiles through `WorthOf`, and the base
 * class gets the total from `GetNewCollectedCount`.
 */
#pragma once

#include "board/model/TileColor.h"
#include "liveops/events/collection/HerbariumCandyLiveOpsEventControllerBase.h"
#include "liveops/events/common/DestroyedCount.h"

namespace Collection {

struct HerbariumSettings {
    void Describe(Fields& field);

    std::vector<TileColor> collectableColoredBeads;
};

// A collection of plants. Its items are beads of certain colours.
class HerbariumEventController : public HerbariumCandyLiveOpsEventControllerBase {
  public:
    explicit HerbariumEventController(const HerbariumEventMetaData& data);

  private:
    int GetNewCollectedCount() const override { return beads.Get(); }
    int WorthOf(const Tile& tile) const;

    const HerbariumSettings settings;
    // Stays below `settings`, which `WorthOf` reads: members are built in the order of
    // declaration, so the colours exist before the counter does.
    DestroyedCount beads{{*this, &HerbariumEventController::WorthOf}};
};

}  // namespace Collection
