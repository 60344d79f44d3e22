#include "liveops/events/journeyoffer/Popup_JourneyOffer.h"

#include "kit/ValueType.h"
#include "liveops/events/journeyoffer/JourneyOffer.h"

namespace JourneyOffer {

const Named<Popup_JourneyOffer, GameState> named("Popup_JourneyOffer");

void Popup_JourneyOffer::Setup(JourneyOfferEventController& newOffer) {
    offer = newOffer;
    totalRewardText->SetText(std::to_string(offer->ReachedCoins()));
    purchaseButton->SetInteractable(offer->CanBuy());
}

void Popup_JourneyOffer::OnPurchaseClick() { offer->Buy({*this, &GameState::Close}); }

void Popup_JourneyOffer::Describe(Fields& field) {
    GameState::Describe(field);
    field("totalRewardText", totalRewardText);
    field("purchaseButton", purchaseButton);
    field.Call("OnPurchaseClick", &Popup_JourneyOffer::OnPurchaseClick);
}

}  // namespace JourneyOffer
