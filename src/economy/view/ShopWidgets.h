#pragma once

#include "foundation/platform/Base.h"
#include "runtime/interface/Control.h"
#include "runtime/motion/Animator.h"
#include "ui/TextAdapter.h"

class Reward;
class Type;

// The place in an offer for one kind of reward. It is visible only if the offer has exactly that kind.
class BundleRewardPresentationController : public Base {
  public:
    const Type* RewardType() const;
    void Setup(const Reward& reward);

    void Describe(Fields& field) override;

  private:
    std::string rewardType;  // the kind's full name
    Ref<TextAdapter> rewardCountText;
};

// The tile after the first packages of the shop. A tap on it shows all packages.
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
