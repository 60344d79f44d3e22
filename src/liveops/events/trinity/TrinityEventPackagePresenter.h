#pragma once

#include "economy/view/shop/PackagePresenters.h"
#include "foundation/platform/TouchDetector.h"
#include "liveops/events/trinity/TrinityEventController.h"
#include "runtime/motion/Rig.h"

namespace Trinity {

// One of the steps. The first three have a key each; the last one has the locks that they open.
class TrinityEventPackagePresenter : public ShopPackagePresenter<TrinityEventPackage> {
  public:
    void ShowStep(int index, const TrinityEventController& event);  // as it is for the player now
    void SetupOnRewardClicked(Delegate<const Reward&> value) { onRewardClicked = std::move(value); }

    Node& Card() { return *card; }  // grows and shrinks; the presenter itself keeps its place beside the others
    void PlayPurchasedAnim();
    void TryRemoveLockWithAnim(int purchasedStep);
    void ActivateCantBuyPackageBubble();
    void SetInteractable(bool isInteractable) { buyButton->SetInteractable(isInteractable); }

    void Describe(Fields& field) override;

  protected:
    void InternalSetup(const TrinityEventPackage& package) override;

  private:
    void AddPreview(BaseRewardPresentation& mapItem);

    Ptr<const TrinityEventPackage> package;
    Delegate<const Reward&> onRewardClicked;
    std::vector<Connection> previews;

    Ref<Node> card;
    RewardRows rows;
    Ref<Node> rewardRows;
    float scaleOfSingleReward = 1;
    Ref<Node> normalStepBackgroundImage;
    Ref<Node> finalStepBackgroundImage;
    std::vector<Ref<Node>> keys;  // bronze, silver, gold; the last step has its prize there
    std::vector<Ref<Rig>> locks;  // bronze, silver, gold
    Ref<Node> finalStepLocksParent;
    Ref<Node> purchaseButtonObject;
    Ref<Button> buyButton;
    Ref<Node> purchaseCondition;  // stands in the button's place
    Ref<TextAdapter> purchaseConditionText;
    Ref<Node> bought;
    Ref<Node> cantBuyBubble;  // until the next touch
    Ref<TouchDetector> touchDetector;
    Ref<Node> previewSign;
    std::string customMapItemIcon;
};

}  // namespace Trinity
