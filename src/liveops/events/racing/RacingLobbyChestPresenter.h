#pragma once

#include "economy/Reward.h"
#include "foundation/platform/Base.h"
#include "runtime/interface/Image.h"

namespace Racing {

// A chest behind the finish, with the prize for a place. A tap shows what is in it.
class RacingLobbyChestPresenter : public Base {
  public:
    void Setup(std::string_view sprite, RewardList newRewards);
    void OnPreviewClick();

    void Describe(Fields& field) override;

  private:
    void AnimateIdle();

    Ref<Image> chest;
    RewardList rewards;
    bool standsStill = false;
};

}  // namespace Racing
