#pragma once

#include "liveops/events/seasonpass/SeasonPassShopPackagePresenters.h"
#include "shell/framework/GameState.h"

namespace SeasonPass {

class SeasonPassEventController;

// Sells the golden ticket, and celebrates who has it. What it brings comes when the celebration is closed.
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
