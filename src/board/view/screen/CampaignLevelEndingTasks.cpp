#include "board/view/screen/CampaignLevelEndingTasks.h"

#include "analytics/ResourcePlace.h"
#include "board/model/config/BoardConfig.h"
#include "board/view/screen/ChallengeRewards.h"
#include "economy/SelectableReward.h"
#include "economy/view/piggybank/Popup_PiggyBankReward.h"
#include "shell/framework/GameManager.h"
#include "ui/level/Popup_Win.h"

RewardList ChallengeRewardsOf(const ChallengeLevelConfig& challenge) {
    constexpr int SecondsInMinute = 60;
    RewardList rewards;
    for (const RewardData& data : challenge.GetRewards()) {
        SelectableReward description;
        description.reward = data.kind;
        description.count = data.count;
        std::unique_ptr<Reward> reward = description.GetReward();
        if (const Ptr<InfiniteReward> lasting = As<InfiniteReward>(*reward))
            lasting->SetDurationTime(data.count * SecondsInMinute);
        rewards.push_back(std::move(reward));
    }
    return rewards;
}

void CampaignOpenWinPopupTask::ExecuteLevelEndingTask(Delegate<> onComplete) {
    if (!GameManager::Instance()->OpenPopup<Popup_Win>(gameplayController, score, onComplete)) onComplete();
}

void ChallengeLevelRewardingEndingTask::ExecuteLevelEndingTask(Delegate<> onComplete) {
    const ResourcePlace from({"ChallengeLevel"});
    for (const auto& reward : ChallengeRewardsOf(boardConfig.challengeLevelConfig)) reward->Apply();
    onComplete();
}

void PiggyBankRewardCollectingTask::ExecuteLevelEndingTask(Delegate<> onComplete) {
    const bool isDue = ServiceLocator::Has<PiggyBankManager>() && Popup_PiggyBankReward::IsDue();
    if (!isDue || !GameManager::Instance()->OpenPopup<Popup_PiggyBankReward>(score, onComplete)) onComplete();
}
