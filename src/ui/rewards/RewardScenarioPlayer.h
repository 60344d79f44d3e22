#pragma once

#include <vector>

#include "economy/RewardPresentationComponents.h"
#include "foundation/base/ServiceLocator.h"
#include "kit/Delegate.h"

// The map, which lies above rewards, as far as their stories need it.
class MapScenarios : public virtual Service {
  public:
    // For a story on the way to something else: the call comes at once when there is none, or no map.
    static void PlayOrGoOn(const ResourceScenarioConfig& scenario, Delegate<> onFinish);

    virtual bool IsInMap() const = 0;
    virtual void PlayScenario(const ResourceScenarioConfig& scenario, Delegate<> onFinish, bool shouldSaveChanges) = 0;
};

// Plays the stories that rewards bring with them, one after the other on the map, and goes there first. The call comes
// at once when there is none.
template <class Scenario>
class RewardScenarioPlayer {
  public:
    static void PlayScenariosFor(const Reward& reward, Delegate<> onComplete);  // a bundle stands for its members
    static void PlayScenariosFor(const RewardList& rewards, Delegate<> onComplete);
};
using ClaimRewardScenarioPlayer = RewardScenarioPlayer<RewardPresentationClaimScenarioComponent>;
using PreviewRewardScenarioPlayer = RewardScenarioPlayer<RewardPresentationPreviewScenarioComponent>;

extern template class RewardScenarioPlayer<RewardPresentationClaimScenarioComponent>;
extern template class RewardScenarioPlayer<RewardPresentationPreviewScenarioComponent>;
