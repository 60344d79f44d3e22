#include "ui/rewards/RewardPresentationFactory.h"

#include <algorithm>

#include "economy/RewardPresentationComponents.h"
#include "economy/Rewards.h"
#include "foundation/base/DebugPro.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<SettingsConfigurer<RewardFactorySettings>, AuthoredConfiguration> named(
    "Zoror3.Data.Configuration.RewardFactoryConfigurer");

namespace {

std::string CustomIconOf(const Reward& reward) {
    if (const auto custom = reward.GetComponent<RewardsPresentationCustomOverridesComponent>())
        return custom->customIcon.resourcePath;
    const Ptr<const CharacterSkinReward> skin = As<CharacterSkinReward>(reward);
    if (skin && ServiceLocator::Has<CharacterSkinIcons>())
        return ServiceLocator::Find<CharacterSkinIcons>().IconOf(skin->characterSkinId);
    return {};
}

}  // namespace

Ptr<BaseRewardPresentation> RewardPresentationFactory::GenerateRewardPresentation(
    RewardPresentationType presentationType, const Reward& reward, Node& presenterParent) const {
    if (const auto bundle = As<ComplexReward>(reward); bundle && bundle->rewards.size() == 1)
        return GenerateRewardPresentation(presentationType, *bundle->rewards.front(), presenterParent);

    const std::vector<RewardPresenter>& table = TableOf(presentationType);
    const auto row = std::ranges::find_if(table, [&reward](const RewardPresenter& presenter) {
        return Types::All().Find(presenter.rewardType) == &TypeOf(reward);
    });
    if (row == table.end()) {
        DebugPro::Log(LogType::ErrorLog, "RewardFactory.json has no " + std::string(NameOf(presentationType)) +
                                             " presenter for " + TypeOf(reward).FullName());
        return nullptr;
    }
    const Ptr<const Template> presenter = row->presenter.Load();
    const Ptr<BaseRewardPresentation> presentation =
        presenter ? presenter->Place<BaseRewardPresentation>(presenterParent) : nullptr;
    if (!presentation) return nullptr;
    presentation->Setup(reward);
    if (const std::string icon = CustomIconOf(reward); !icon.empty()) presentation->SetCustomIcon(icon);
    return presentation;
}

const std::vector<RewardPresenter>& RewardPresentationFactory::TableOf(RewardPresentationType presentationType) const {
    switch (presentationType) {
        case RewardPresentationType::BottomValue:
            return settings.bottomValueRewardPresenters;
        case RewardPresentationType::OnOverValue:
            return settings.onOverValueRewardPresenters;
        case RewardPresentationType::ClaimRewardPopup:
            return settings.claimRewardPopupRewardPresenters;
    }
    static const std::vector<RewardPresenter> none;
    return none;
}

void RewardPresenter::Describe(Fields& field) {
    field("rewardType", rewardType);
    field("presenter", presenter);
}

void RewardFactorySettings::Describe(Fields& field) {
    field("bottomValueRewardPresenters", bottomValueRewardPresenters);
    field("onOverValueRewardPresenters", onOverValueRewardPresenters);
    field("claimRewardPopupRewardPresenters", claimRewardPopupRewardPresenters);
}
