#include "board/view/screen/DoubleRainbowRewardLossHandler.h"

#include "board/engine/DoubleRainbowManager.h"

bool DoubleRainbowRewardLossHandler::IsActive() const {
    return ServiceLocator::Find<DoubleRainbowManager>().IsDoubleRainbowActive();
}

// A player who leaves loses it in the main menu. A replay does not pass through there, so it is lost here.
void DoubleRainbowRewardLossHandler::OnAnswer(RewardLossAnswer answer) {
    if (answer == RewardLossAnswer::Replay)
        ServiceLocator::Find<DoubleRainbowManager>().ResetDoubleRainbowAfterLevelRetry();
}
