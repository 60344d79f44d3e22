#pragma once

#include "foundation/base/AuthoredConfiguration.h"
#include "ui/rewards/BaseRewardPresentation.h"

// Which look a reward has: in a row with its value below, with the value over it, or in the popup that hands it out.
enum class RewardPresentationType { BottomValue = 0, OnOverValue = 1, ClaimRewardPopup = 2 };

// The template for one kind of reward, and for no kind of that kind.
struct RewardPresenter {
    std::string rewardType;
    ResourceSceneNodeAsset presenter;

    void Describe(Fields& field);
};

// Makes the presentation of any reward. Make one whenever you need it.
class RewardPresentationFactory {
  public:
    RewardPresentationFactory();

    // None, and a line in the log, for a reward that has no template there. A bundle of one is shown as that one.
    Ptr<BaseRewardPresentation> GenerateRewardPresentation(RewardPresentationType presentationType,
                                                           const Reward& reward, Node& presenterParent) const;

    void SetBottomValueRewardPresentations(std::vector<RewardPresenter> value) { bottomValue = std::move(value); }
    void SetOnOverValueRewardPresentations(std::vector<RewardPresenter> value) { onOverValue = std::move(value); }
    void SetClaimRewardPopupPresenters(std::vector<RewardPresenter> value) { claimRewardPopup = std::move(value); }

  private:
    const std::vector<RewardPresenter>& TableOf(RewardPresentationType presentationType) const;

    std::vector<RewardPresenter> bottomValue, onOverValue, claimRewardPopup;
};

class RewardFactoryConfigurer : public AuthoredConfigurer<RewardPresentationFactory> {
  public:
    void Describe(Fields& field) override;
    void Configure(RewardPresentationFactory& factory) override;

  private:
    std::vector<RewardPresenter> bottomValueRewardPresenters;
    std::vector<RewardPresenter> onOverValueRewardPresenters;
    std::vector<RewardPresenter> claimRewardPopupRewardPresenters;
};

// Knows what a skin looks like on its character.
class CharacterSkinIcons : public virtual Service {
  public:
    virtual std::string IconOf(std::string_view characterSkinId) const = 0;  // empty for a skin that is not available
};
