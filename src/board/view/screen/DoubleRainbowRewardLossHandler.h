#pragma once

#include "board/engine/Events.h"
#include "board/view/screen/RewardLossWarning.h"
#include "foundation/base/Hears.h"

// Has the player warned before an unwon level ends an active double rainbow.
class DoubleRainbowRewardLossHandler : public Living {
  public:
    DoubleRainbowRewardLossHandler();

  private:
    void OnLevelStarted(const LevelStartedEvent& started);

    RewardLossWarning warning;
    Hears<LevelStartedEvent> levelStarted{*this, &DoubleRainbowRewardLossHandler::OnLevelStarted};
};
