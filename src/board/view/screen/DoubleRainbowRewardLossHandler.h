#pragma once

#include "board/view/screen/RewardLossWarning.h"

// Warns the player before he loses an active double rainbow by ending a level without a win.
class DoubleRainbowRewardLossHandler : public Living {
  private:
    bool IsActive() const;
    void OnAnswer(RewardLossAnswer answer);

    RewardLossWarning warning{{.priority = RewardLossWarningsPriorities::DoubleRainbow,
                               .atStake = {*this, &DoubleRainbowRewardLossHandler::IsActive},
                               .look = "Moldes/UI/DoubleRainbowRewardLoss",
                               .onAnswer = {*this, &DoubleRainbowRewardLossHandler::OnAnswer},
                               .isAtStakeFromStart = true}};
};
