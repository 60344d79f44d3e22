#pragma once

#include "foundation/platform/Base.h"

namespace TreasureDig {

// The chest in which several rewards lie. The event's data may name another look for each board.
class GnomeTreasureRewardBundlePresenter : public Base {
  public:
    void UpdateClaimedState(bool isClaimed);

    void Describe(Fields& field) override;

  private:
    Ref<Node> unclaimedImage;
    Ref<Node> claimedImage;
};

}  // namespace TreasureDig
