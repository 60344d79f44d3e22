#pragma once

#include "runtime/interface/Control.h"
#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"

namespace JourneyOffer {

class JourneyOfferEventController;

// Shows how many coins the package holds by now.
class Popup_JourneyOffer : public GameState {
  public:
    void Setup(JourneyOfferEventController& newOffer);
    void OnPurchaseClick();

    void Describe(Fields& field) override;

  private:
    Ptr<JourneyOfferEventController> offer;
    Ref<TextAdapter> totalRewardText;
    Ref<Button> purchaseButton;
};

}  // namespace JourneyOffer
