#pragma once

#include "economy/view/shop/PackagePresenters.h"
#include "foundation/platform/TouchDetector.h"
#include "liveops/events/endlesstreasure/EndlessTreasureEventController.h"
#include "liveops/events/endlesstreasure/FancyScroller.h"
#include "runtime/motion/Rig.h"
#include "shell/framework/GameState.h"
#include "ui/RemainedTimePresenter.h"

namespace EndlessTreasure {

// A package of the chain. All packages but the next one are locked.
class EndlessTreasurePackagePresenter : public ShopPackagePresenter<EndlessTreasureEventPackage> {
  public:
    void UpdateVisuals(bool isNext, bool isOnSale);
    void ShowPrice();
    void ActivateCantBuyPackageBubble() { cantBuyBubble->SetActive(true); }

    void Describe(Fields& field) override;

  protected:
    void InternalSetup(const EndlessTreasureEventPackage& package) override;

  private:
    Ptr<const EndlessTreasureEventPackage> package;
    RewardRows rows;
    Ref<Node> activatedStateImage;
    Ref<Node> activatedStateEffect;
    Ref<Node> cantBuyBubble;  // until the next touch
    Ref<Rig> lockRigbone;
    Ref<TouchDetector> touchDetector;
    Ref<Button> buyButton;
};

// The chain of packages. It moves on by one with each purchase.
class Popup_EndlessTreasure : public GameState {
  public:
    void Setup(EndlessTreasureEventController& newTreasure);
    void UpdateVisuals();

    void Describe(Fields& field) override;

  private:
    using Package = EndlessTreasureEventController::Package;

    struct ShownPackage {
        int step;  // over all rounds
        Package package;
        Ref<EndlessTreasurePackagePresenter> presenter;
    };
    Ref<Node> AddPackage(int step);
    void ShowPrices();
    void OnTapped(const Package& package);

    Ptr<EndlessTreasureEventController> treasure;
    std::vector<ShownPackage> shownPackages;

    Ref<RemainedTimePresenter> remainedTimePresenter;
    Ref<TextAdapter> titleText;
    Ref<TextAdapter> descriptionText;
    Ref<EndlessTreasurePackagePresenter> shopItemMolde;
    Ref<FancyScroller> scroller;
    Ref<Node> startPoint;
    Ref<Node> endPoint;
    Curve itemScaleOverScreenSize;  // this and the next: by the width of a package
    Curve marginOverScreenSize;
};

}  // namespace EndlessTreasure
