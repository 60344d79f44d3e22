#pragma once

#include "economy/SelectableReward.h"
#include "foundation/base/ComponentSystem.h"

// What a reward tells whoever shows it.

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

// It is claimed without the player's tap.
struct RewardPresentationAutoClaimComponent : Component {};
