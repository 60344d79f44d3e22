#include "board/view/screen/ChallengeLevelEventListener.h"

#include "board/model/config/BoardConfig.h"
#include "board/view/screen/ChallengeRewards.h"

void ChallengeLevelEventListener::OnWinSetup(const PopupWinSetupEvent& win) {
    shownRewards = ChallengeRewardsOf(boardConfig.challengeLevelConfig);
    for (const auto& reward : shownRewards) win.winPopup.CreateRewardPresentationAtBottom(*reward, 0);
}

void ChallengeLevelEventListener::StartChallenge() {
    if (!std::exchange(challengeStarted, true)) boardConfig.SetChallengeLevelPlayed();
}
