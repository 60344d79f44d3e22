#pragma once

#include "economy/SelectableReward.h"
#include "foundation/base/ComponentSystem.h"

// Components of a reward that tell how to show it.

struct RewardsPresentationCustomOverridesComponent : Component {
    explicit RewardsPresentationCustomOverridesComponent(ResourceSprite customIcon)
        : customIcon(std::move(customIcon)) {}

    ResourceSprite customIcon;
};

struct RewardPresentationClaimScenarioComponent : Component {
    explicit RewardPresentationClaimScenarioComponent(ResourceScenarioConfig scenario)
        : scenario(std::move(scenario)) {}

    ResourceScenarioConfig scenario;
};

struct RewardPresentationPreviewScenarioComponent : Component {
    explicit RewardPresentationPreviewScenarioComponent(ResourceScenarioConfig scenario)
        : scenario(std::move(scenario)) {}

    ResourceScenarioConfig scenario;
};

// The reward is claimed without a tap.
struct RewardPresentationAutoClaimComponent : Component {};
