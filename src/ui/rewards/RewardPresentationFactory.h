#pragma once

#include "foundation/base/Authored.h"
#include "ui/rewards/BaseRewardPresentation.h"

// Which look a reward has: in a row with its value below, with the value over it, or in the popup that hands it out.
enum class RewardPresentationType { BottomValue = 0, OnOverValue = 1, ClaimRewardPopup = 2 };

// The template for exactly one kind of reward, not for kinds derived from it.
struct RewardPresenter {
    std::string rewardType;
    ResourceSceneNodeAsset presenter;

    void Describe(Fields& field);
};

// A table for each look.
struct RewardFactorySettings {
    std::vector<RewardPresenter> bottomValueRewardPresenters;
    std::vector<RewardPresenter> onOverValueRewardPresenters;
    std::vector<RewardPresenter> claimRewardPopupRewardPresenters;

    void Describe(Fields& field);
};

// Makes the presentation of any reward. Create a factory wherever you need one.
class RewardPresentationFactory {
  public:
    // Returns nothing, and logs an error, if the reward has no template there. A bundle of one is shown as that one.
    Ptr<BaseRewardPresentation> GenerateRewardPresentation(RewardPresentationType presentationType,
                                                           const Reward& reward, Node& presenterParent) const;

  private:
    const std::vector<RewardPresenter>& TableOf(RewardPresentationType presentationType) const;

    const RewardFactorySettings settings = Authored<RewardFactorySettings>();
};

// Knows what a skin looks like on its character.
class CharacterSkinIcons : public virtual Service {
  public:
    virtual std::string IconOf(std::string_view characterSkinId) const = 0;  // empty for a skin that is not available
};
