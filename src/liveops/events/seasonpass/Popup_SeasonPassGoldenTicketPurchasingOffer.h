#pragma once

#include "liveops/events/seasonpass/SeasonPassShopPackagePresenters.h"
#include "shell/framework/GameState.h"
#include "ui/rewards/BaseRewardPresentation.h"

namespace SeasonPass {

class SeasonPassEventController;

// Shows what the golden ticket would give the player at once, and sells it.
class Popup_SeasonPassGoldenTicketPurchasingOffer : public GameState {
  public:
    void Setup(SeasonPassEventController& newSeason);
    void ShowCelebration();
    void OnCelebrationCloseClick();  // leads to the lobby, where the rewards wait

    void Describe(Fields& field) override;

  private:
    void SetupRewards();

    Ptr<SeasonPassEventController> season;
    Ref<SeasonPassSimpleShopPackagePresenter> simplePackage;
    Ref<Node> rewardParent;
    Ref<Node> rewardMolde;       // holds one reward
    Ref<Node> firstRewardMolde;  // what the ticket itself brings, in place of the first reward
    Ref<Node> shopPanel;
    Ref<Node> celebrationPanel;
};

}  // namespace SeasonPass
