/*
 * Fills the popup with the campaign's texts and passes the tap on to the controller, which opens
 * the link and gives the reward. Setup must come before any tap, as it sets the controller.
 */
#include "liveops/events/campaign/Popup_Campaign.h"

#include "kit/ValueType.h"
#include "liveops/events/campaign/CampaignEventController.h"

namespace Campaign {

const Named<Popup_Campaign, GameState> named("Popup_Campaign");

void Popup_Campaign::Setup(CampaignEventController& newCampaign) {
    campaign = newCampaign;
    titleText->SetText(campaign->Data().title.GetValue());
    descriptionText->SetText(campaign->Data().description.GetValue());
    // Checked once, at setup.
    openButton->SetInteractable(campaign->CanOpenLink());
}

void Popup_Campaign::OnOpenClick() { campaign->OpenLink(); }

void Popup_Campaign::Describe(Fields& field) {
    GameState::Describe(field);
    field("titleText", titleText);
    field("descriptionText", descriptionText);
    field("openButton", openButton);
    field.Call("OnOpenClick", &Popup_Campaign::OnOpenClick);
}

}  // namespace Campaign
