#pragma once

#include "board/view/screen/RewardLossWarning.h"

// Has the player warned before an unwon level ends an active double rainbow.
class DoubleRainbowRewardLossHandler : public Living {
  private:
    bool IsActive() const;
    void OnAnswer(RewardLossAnswer answer);

    RewardLossWarning warning{{.priority = RewardLossWarningsPriorities::DoubleRainbow,
                               .atStake = {*this, &DoubleRainbowRewardLossHandler::IsActive},
                               .look = "Moldes/UI/DoubleRainbowRewardLoss",
                               .onAnswer = {*this, &DoubleRainbowRewardLossHandler::OnAnswer},
                               .isLostByLooking = true}};
};
