#pragma once

#include "liveops/events/seasonpass/SeasonPassShopPackagePresenters.h"
#include "shell/framework/GameState.h"

namespace SeasonPass {

class SeasonPassEventController;

// Sells the golden ticket, and celebrates the purchase. The player gets what it brings when he closes the celebration.
class Popup_SeasonPassGoldenTicketShop : public GameState {
  public:
    void Setup(SeasonPassEventController& newSeason);
    void ShowCelebration();

    void Describe(Fields& field) override;

  private:
    Ptr<SeasonPassEventController> season;
    Ref<SeasonPassSimpleShopPackagePresenter> simplePackage;
    Ref<SeasonPassExtraShopPackagePresenter> extraPackage;
    Ref<Node> shopPanel;
    Ref<Node> celebrationPanel;
};

}  // namespace SeasonPass
