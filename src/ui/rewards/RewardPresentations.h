#pragma once

#include "ui/rewards/BaseRewardPresentation.h"

// Coins, lives, boosters and all else that is counted. Up to five pieces of it fly to the counter.
class CountableRewardPresentation : public BaseRewardPresentation {
  public:
    void Describe(Fields& field) override;

  protected:
    void SetValueText() override;
    void StartCollectingRewardEffectInternal(HudElement& hudElement) override;
    void InternalAddToPresentingAmount(const Reward& additiveReward) override;

  private:
    int Total() const;
    Routine SendUnits(Ref<HudElement> hudElement);

    std::string unitName;  // a term such as "x{0}"; the bare number without one
};

// Rewards that last for a while, such as infinite lives.
class InfiniteRewardPresentation : public BaseRewardPresentation {
  protected:
    void SetValueText() override;
    void StartCollectingRewardEffectInternal(HudElement& hudElement) override;
    void InternalAddToPresentingAmount(const Reward& additiveReward) override;
};

// Several rewards in one picture; it is decomposed before it is collected.
class ComplexRewardPresentation : public BaseRewardPresentation {
  public:
    bool IsDecomposable() const override;
    std::vector<Ref<BaseRewardPresentation>> DecomposeRewardPresentation(RewardPresentationType type) override;

  protected:
    void StartCollectingRewardEffectInternal(HudElement& hudElement) override;
};

// Rewards that the player keeps elsewhere, without a counter. They cannot be decomposed, and say so in the log.
class KeepsakeRewardPresentation : public BaseRewardPresentation {
  public:
    std::vector<Ref<BaseRewardPresentation>> DecomposeRewardPresentation(RewardPresentationType type) override;

  protected:
    void StartCollectingRewardEffectInternal(HudElement& hudElement) override;
    virtual std::string_view Name() const = 0;
};
class CharacterSkinRewardPresenter : public KeepsakeRewardPresentation {
    std::string_view Name() const override { return "CharacterSkin Reward"; }
};
class MapItemStateRewardPresenter : public KeepsakeRewardPresentation {
    std::string_view Name() const override { return "Map Item Reward"; }
};
class UserAvatarRewardPresenter : public KeepsakeRewardPresentation {
    std::string_view Name() const override { return "UserAvatar Reward"; }
};
