#include "board/view/screen/ChallengeLevelEventListener.h"

#include "analytics/ResourcePlace.h"
#include "board/model/config/BoardConfig.h"
#include "economy/SelectableReward.h"

namespace {

// In the order in which they are shown.
RewardList RewardsOf(const ChallengeLevelConfig& challenge) {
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

}  // namespace

void ChallengeLevelEventListener::GiveRewards() {
    const ResourcePlace from({"ChallengeLevel"});
    rewards = RewardsOf(boardConfig.challengeLevelConfig);
    for (const auto& reward : rewards) reward->Apply();
}

void ChallengeLevelEventListener::OnWinSetup(const PopupWinSetupEvent& win) {
    for (const auto& reward : rewards) win.winPopup.CreateRewardPresentationAtBottom(*reward, 0);
}

void ChallengeLevelEventListener::StartChallenge() {
    if (!std::exchange(challengeStarted, true)) boardConfig.SetChallengeLevelPlayed();
}
