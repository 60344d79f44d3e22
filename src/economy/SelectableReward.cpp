#include "economy/SelectableReward.h"

#include <fmt/format.h>

#include "economy/RewardConversionUtility.h"
#include "economy/RewardPresentationComponents.h"
#include "kit/Log.h"
#include "kit/Type.h"

std::unique_ptr<Reward> SelectableReward::GetReward() const {
    const Type* kind = Types::All().Find(reward);
    std::unique_ptr<Reward> made = kind ? kind->Make<Reward>() : nullptr;
    if (made) {
        made->ReadFrom(*this);
    } else {
        LogError(
            fmt::format("Exception, Reward Factory, Couldn't create reward: {}, count: {}, map configs count: {}|  "
                        "exception: {}",
                        kind ? kind->FullName() : "", count, mapItemRewardConfigs.size(),
                        kind ? "it cannot be made" : fmt::format("no reward is called \"{}\"", reward)));
        made = std::make_unique<KeyReward>(1);
    }

    const auto& [claimScenario, previewScenario] = rewardPresentationScenarioConfig;
    if (!customIcon.resourcePath.empty()) made->Attach<RewardsPresentationCustomOverridesComponent>(customIcon);
    if (!claimScenario.resourcePath.empty()) made->Attach<RewardPresentationClaimScenarioComponent>(claimScenario);
    if (!previewScenario.resourcePath.empty())
        made->Attach<RewardPresentationPreviewScenarioComponent>(previewScenario);
    return made;
}

void SelectableReward::Describe(Fields& field) {
    field("reward", reward);
    field("count", count);
    field("customIcon", customIcon);
    field("mapItemRewardConfigs", mapItemRewardConfigs);
    field("characterSkinRewardConfig", characterSkinRewardConfig);
    field("userAvatarRewardConfig", userAvatarRewardConfig);
    field("rewardPresentationScenarioConfig", rewardPresentationScenarioConfig);
}

void SelectableReward::MapItemRewardConfig::Describe(Fields& field) {
    field("mapId", mapId);
    field("mapItemId", mapItemId);
    field("targetStateIndex", targetStateIndex);
}

void SelectableReward::CharacterSkinRewardConfig::Describe(Fields& field) { field("characterSkinId", characterSkinId); }

void SelectableReward::UserAvatarRewardConfig::Describe(Fields& field) { field("userAvatarId", userAvatarId); }

void SelectableReward::RewardPresentationScenarioConfig::Describe(Fields& field) {
    field("rewardClaimPresentationScenario", rewardClaimPresentationScenario);
    field("rewardPreviewPresentationScenario", rewardPreviewPresentationScenario);
}

std::unique_ptr<ComplexReward> SelectableRewardBundle::GetReward() const {
    auto bundle = std::make_unique<ComplexReward>(RewardConversionUtility::GetRewards(rewards));
    if (!bundleIcon.resourcePath.empty()) bundle->Attach<RewardsPresentationCustomOverridesComponent>(bundleIcon);
    if (isAutoClaim) bundle->Attach<RewardPresentationAutoClaimComponent>();
    return bundle;
}

void SelectableRewardBundle::Describe(Fields& field) {
    field("isAutoClaim", isAutoClaim);
    field("bundleIcon", bundleIcon);
    field("rewards", rewards);
}
