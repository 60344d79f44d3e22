#pragma once

#include "board/view/screen/RewardLossWarning.h"
#include "foundation/base/EventManager.h"

// Has the player warned before an unwon level ends an active double rainbow.
class DoubleRainbowRewardLossHandler : public EventListener {
  public:
    DoubleRainbowRewardLossHandler();

    void OnEvent(const GameEvent& event, Ptr<Living> sender) override;

  private:
    RewardLossWarning warning;
};
