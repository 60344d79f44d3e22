#pragma once

#include "liveops/events/collection/CandiesOnBoard.h"
#include "liveops/events/collection/HerbariumCandyLiveOpsEventControllerBase.h"

namespace Collection {

// A collection of candies, which lie on beads and fill a jar.
class CandyLiveOpsEventController : public HerbariumCandyLiveOpsEventControllerBase {
  public:
    explicit CandyLiveOpsEventController(const CandyEventMetaData& data);

  private:
    int GetNewCollectedCount() const override { return candies.Get(); }

    CandiesOnBoard candies{Data().Look("CandyOnPiece"), {*this, &CandyLiveOpsEventController::DoesLevelCount}};
};

}  // namespace Collection
