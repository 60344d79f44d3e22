#pragma once

#include "liveops/events/seasonpass/SeasonPassShopPackagePresenters.h"
#include "liveops/events/seasonpass/SeasonPassSpecialOffersHandler.h"
#include "shell/framework/GameState.h"

namespace SeasonPass {

// Sells badges, and celebrates the purchase.
class Popup_SeasonPassSpecialOffers : public GameState {
  public:
    void Setup(SeasonPassEventController& newSeason, const SeasonPassSpecialOffer& newOffer);
    void ShowCelebration(int badgesCount);
    void OnContinueClick();  // on the map, this leads to the lobby, which shows the steps that are now passed

    void Describe(Fields& field) override;

  private:
    void Buy(const std::shared_ptr<SeasonPassSpecialOfferShopPackage>& package);

    Ptr<SeasonPassEventController> season;
    SeasonPassSpecialOffer offer;  // as it is shown
    Ref<Node> packageContainer;
    Ref<SeasonPassSpecialOfferShopPackagePresenter> packageMolde;
    Ref<Node> shopPanel;
    Ref<Node> celebrationPanel;
    Ref<TextAdapter> celebrationBadgeText;
};

}  // namespace SeasonPass
