#include "board/view/screen/CampaignLevelEndingTasks.h"

#include "economy/view/piggybank/Popup_PiggyBankReward.h"
#include "shell/framework/GameManager.h"
#include "ui/level/Popup_Win.h"

void CampaignOpenWinPopupTask::ExecuteLevelEndingTask(Delegate<> onComplete) {
    if (!GameManager::Instance()->OpenPopup<Popup_Win>(gameplayController, score, onComplete)) onComplete();
}

void PiggyBankRewardCollectingTask::ExecuteLevelEndingTask(Delegate<> onComplete) {
    const bool isDue = ServiceLocator::Has<PiggyBankManager>() && Popup_PiggyBankReward::IsDue();
    if (!isDue || !GameManager::Instance()->OpenPopup<Popup_PiggyBankReward>(score, onComplete)) onComplete();
}
