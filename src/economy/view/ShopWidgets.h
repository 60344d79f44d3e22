#pragma once

#include "foundation/platform/Base.h"
#include "runtime/interface/Control.h"
#include "runtime/motion/Animator.h"
#include "ui/TextAdapter.h"

class Reward;
class Type;

// The place that an offer keeps for one kind of reward: seen when exactly that kind is in it.
class BundleRewardPresentationController : public Base {
  public:
    const Type* RewardType() const;
    void Setup(const Reward& reward);

    void Describe(Fields& field) override;

  private:
    std::string rewardType;  // the kind's full name
    Ref<TextAdapter> rewardCountText;
};

// The tile behind the first packages of the shop, which brings the others.
class ShopMoreItem : public Base {
  public:
    void Setup(Delegate<> onMoreButtonClicked);
    void PlayAppearAnimation() { animator->Trigger("Appear"); }
    void PlayHideAnimation() { animator->Trigger("Hide"); }

    void Describe(Fields& field) override;

  private:
    Ref<Button> moreButton;
    Ref<Animator> animator;
};
