#pragma once

#include "liveops/events/collection/CandiesOnBoard.h"
#include "liveops/events/collection/HerbariumCandyLiveOpsEventControllerBase.h"

namespace Collection {

// Fills a jar with so many candies, which lie on beads.
class CandyLiveOpsEventController : public HerbariumCandyLiveOpsEventControllerBase {
  public:
    explicit CandyLiveOpsEventController(const CandyEventMetaData& data);

  private:
    int GetNewCollectedCount() const override { return candies.Get(); }

    CandiesOnBoard candies{Data().Look("CandyOnPiece"), {*this, &CandyLiveOpsEventController::DoesLevelCount}};
};

}  // namespace Collection
