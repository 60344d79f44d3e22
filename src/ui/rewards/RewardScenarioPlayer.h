#pragma once

#include <vector>

#include "economy/RewardPresentationComponents.h"
#include "foundation/base/ServiceLocator.h"
#include "kit/Delegate.h"

// The map as the stories of rewards need it. The map itself is in a layer above them.
class MapScenarios : public virtual Service {
  public:
    // Plays a story on the way to something else. Without a story or a map it calls `onFinish` at once.
    static void PlayOrGoOn(const ResourceScenarioConfig& scenario, Delegate<> onFinish);

    virtual bool IsInMap() const = 0;
    virtual void PlayScenario(const ResourceScenarioConfig& scenario, Delegate<> onFinish, bool shouldSaveChanges) = 0;
};

// Goes to the map and plays the stories that rewards bring with them, one after the other. Without any, `onComplete` is
// called at once.
template <class Scenario>
class RewardScenarioPlayer {
  public:
    static void PlayScenariosFor(const Reward& reward, Delegate<> onComplete);  // a bundle plays those of its members
    static void PlayScenariosFor(const RewardList& rewards, Delegate<> onComplete);
};
using ClaimRewardScenarioPlayer = RewardScenarioPlayer<RewardPresentationClaimScenarioComponent>;
using PreviewRewardScenarioPlayer = RewardScenarioPlayer<RewardPresentationPreviewScenarioComponent>;

extern template class RewardScenarioPlayer<RewardPresentationClaimScenarioComponent>;
extern template class RewardScenarioPlayer<RewardPresentationPreviewScenarioComponent>;
