#include "board/view/screen/DoubleRainbowRewardLossHandler.h"

#include "board/engine/DoubleRainbowManager.h"

bool DoubleRainbowRewardLossHandler::IsActive() const {
    return ServiceLocator::Find<DoubleRainbowManager>().IsDoubleRainbowActive();
}

// Whoever leaves loses it in the main menu, which a replay does not pass.
void DoubleRainbowRewardLossHandler::OnAnswer(RewardLossAnswer answer) {
    if (answer == RewardLossAnswer::Replay)
        ServiceLocator::Find<DoubleRainbowManager>().ResetDoubleRainbowAfterLevelRetry();
}
