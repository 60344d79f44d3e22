#pragma once

#include "runtime/interface/Control.h"
#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"

namespace Campaign {

class CampaignEventController;

// Says what the campaign is about. It stays open while the player looks at the page outside the game.
class Popup_Campaign : public GameState {
  public:
    void Setup(CampaignEventController& newCampaign);
    void OnOpenClick();

    void Describe(Fields& field) override;

  private:
    Ptr<CampaignEventController> campaign;

    Ref<TextAdapter> titleText;
    Ref<TextAdapter> descriptionText;
    Ref<Button> openButton;
};

}  // namespace Campaign
