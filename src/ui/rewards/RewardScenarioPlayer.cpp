#include "ui/rewards/RewardScenarioPlayer.h"

#include "kit/Log.h"
#include "ui/transitions/GameTransitionManager.h"

namespace {

// The map owns every step, so that the stories go on when the screen that asked for them has closed.
void PlayFrom(std::size_t index, MapScenarios& map, const std::vector<ResourceScenarioConfig>& scenarios,
              const Delegate<>& onComplete) {
    if (index == scenarios.size()) return onComplete();
    const auto playNext = [index, &map, scenarios, onComplete] { PlayFrom(index + 1, map, scenarios, onComplete); };
    map.PlayScenario(scenarios[index], {map, playNext}, false);
}

void Play(const std::vector<ResourceScenarioConfig>& scenarios, const Delegate<>& onComplete) {
    if (scenarios.empty()) return onComplete();
    if (!ServiceLocator::Has<MapScenarios>()) {
        LogError("There is no map on which a reward's story could be played");
        return onComplete();
    }
    auto& map = ServiceLocator::Find<MapScenarios>();
    if (map.IsInMap()) return PlayFrom(0, map, scenarios, onComplete);
    const auto play = [&map, scenarios, onComplete] { PlayFrom(0, map, scenarios, onComplete); };
    Transitions().GoToLastMap<DarkInTransitionEffect>(false, {map, play});
}

}  // namespace

void MapScenarios::PlayOrGoOn(const ResourceScenarioConfig& scenario, Delegate<> onFinish) {
    if (scenario.resourcePath.empty() || !ServiceLocator::Has<MapScenarios>()) return onFinish();
    ServiceLocator::Find<MapScenarios>().PlayScenario(scenario, std::move(onFinish), false);
}

template <class Scenario>
void RewardScenarioPlayer<Scenario>::PlayScenariosFor(const Reward& reward, Delegate<> onComplete) {
    if (const auto bundle = As<DecomposableReward>(reward))
        return PlayScenariosFor(bundle->Decompose(), std::move(onComplete));
    const Ptr<const Scenario> own = reward.GetComponent<Scenario>();
    Play(own ? std::vector{own->scenario} : std::vector<ResourceScenarioConfig>{}, onComplete);
}

template <class Scenario>
void RewardScenarioPlayer<Scenario>::PlayScenariosFor(const RewardList& rewards, Delegate<> onComplete) {
    std::vector<ResourceScenarioConfig> scenarios;
    for (const std::unique_ptr<Reward>& reward : rewards)
        if (const Ptr<const Scenario> own = reward->GetComponent<Scenario>()) scenarios.push_back(own->scenario);
    Play(scenarios, onComplete);
}

template class RewardScenarioPlayer<RewardPresentationClaimScenarioComponent>;
template class RewardScenarioPlayer<RewardPresentationPreviewScenarioComponent>;
