#pragma once

#include <vector>

#include "economy/SelectableReward.h"
#include "foundation/base/PersistentTypes.h"
#include "foundation/platform/Base.h"
#include "runtime/interface/Pointer.h"

// A reward that lies hidden in a state item. A tap gives it to the player, once. Items with the same id on other maps
// share it.
class MapItem_HiddenReward : public Base, public ClickHandler {
  public:
    bool IsRewardClaimed() const { return ClaimedValue().Get(); }
    RewardList GetRewards() const;

    void OnClick(const PointerEvent& event) override;

    void Describe(Fields& field) override;

  private:
    PersistentBool ClaimedValue() const;
    void Give();

    std::vector<SelectableReward> rewards;
};
