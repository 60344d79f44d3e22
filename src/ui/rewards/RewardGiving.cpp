#include "ui/rewards/RewardGiving.h"

#include "economy/RewardAggregator.h"
#include "foundation/base/KeyValueStore.h"
#include "shell/framework/GameManager.h"
#include "ui/rewards/Popup_ClaimReward.h"

namespace {

void Open(RewardList rewards, Delegate<> onClosed, const RewardShowing& showing) {
    if (!GameManager::Instance()->OpenPopup<Popup_ClaimReward>(std::move(rewards), showing, onClosed)) onClosed();
}

RewardList Alone(const Reward& reward) {
    RewardList one;
    one.push_back(reward.Clone());
    return one;
}

template <class Apply>
void StoreTogether(const std::vector<StoredValue>& values, Apply apply) {
    KeyValues().Together([&] {
        apply();
        for (const StoredValue& value : values) value.Write();
    });
}

}  // namespace

void Rewards::Give(Reward& reward, const std::vector<StoredValue>& values, Delegate<> onClosed,
                   const RewardShowing& showing) {
    StoreTogether(values, [&] { reward.Apply(); });
    Show(reward, std::move(onClosed), showing);
}

void Rewards::Give(const RewardList& rewards, const std::vector<StoredValue>& values, Delegate<> onClosed,
                   const RewardShowing& showing) {
    StoreTogether(values, [&] {
        for (const std::unique_ptr<Reward>& reward : rewards) reward->Apply();
    });
    Show(rewards, std::move(onClosed), showing);
}

void Rewards::Show(const Reward& reward, Delegate<> onClosed, const RewardShowing& showing) {
    Open(Alone(reward), std::move(onClosed), showing);
}

void Rewards::Show(const RewardList& rewards, Delegate<> onClosed, const RewardShowing& showing) {
    if (rewards.empty()) return onClosed();
    Open(RewardAggregator::CloneRewards(rewards), std::move(onClosed), showing);
}
