/*
 * Declares the offer popup and the card it shows for a package. The popup copies a template card
 * for each package, remembers the pairs, and tells each card whether it is sold and whether its
 * button works.
 */
#pragma once

#include "economy/view/shop/PackagePresenters.h"
#include "liveops/events/specialoffer/SpecialOfferEventController.h"
#include "runtime/interface/ScrollView.h"
#include "shell/framework/GameState.h"
#include "ui/RemainedTimePresenter.h"
#include "ui/menu/HudPresentationController.h"

namespace SpecialOffer {

class SpecialOfferEventPackagePresenter : public MultiRewardPackagePresenterV2<SpecialOfferEventPackage> {
  public:
    void SetPurchasedBefore() override;
    // Leaves the banner alone; that is up to SetPurchasedBefore.
    void SetOnSale(bool value) { buyButton->SetInteractable(value); }

    void Describe(Fields& field) override;

  private:
    Ref<Node> sold;  // a banner across a package that can only be bought once, and was
    Ref<Button> buyButton;
};

class Popup_SpecialOfferEventShop : public GameState {
  public:
    void Setup(SpecialOfferEventController& newMarket);

    void Describe(Fields& field) override;

  private:
    using Package = SpecialOfferEventController::Package;

    void AddPackages();
    void Buy(const Package& package);
    void UpdateCards();

    // Set by Setup, and needed by the other private methods.
    Ptr<SpecialOfferEventController> market;
    // The packages that were for sale during Setup, in the order of their cards.
    std::vector<std::pair<Package, Ref<SpecialOfferEventPackagePresenter>>> shown;

    Ref<HudPresentationController> hudPresentationController;
    Ref<ScrollView> packagesScroll;
    Ref<TextAdapter> title;
    Ref<RemainedTimePresenter> remainedTimePresenter;
    // The template: AddPackages copies its node into the scroll view and sets up the copy.
    Ref<SpecialOfferEventPackagePresenter> shopItemMolde;
};

}  // namespace SpecialOffer
