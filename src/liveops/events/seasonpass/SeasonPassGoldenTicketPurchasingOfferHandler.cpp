/*
 * Shows the ticket offer as a task of the main menu and reacts when the ticket is bought. IsDue()
 * decides whether the task has something to show, and Show() opens the popup and ends the menu's
 * turn once it is set up. OnPurchased() turns on what the ticket brings and then celebrates, in
 * the offer's popup or in the ticket shop.
 */
#include "liveops/events/seasonpass/SeasonPassGoldenTicketPurchasingOfferHandler.h"

#include "economy/view/shop/ShopPopupCreator.h"
#include "liveops/events/seasonpass/Events.h"
#include "liveops/events/seasonpass/Popup_SeasonPassGoldenTicketPurchasingOffer.h"
#include "liveops/events/seasonpass/SeasonPassEventController.h"
#include "ui/menu/MainMenuTasksPriorities.h"
#include "ui/popups/Popup_FetchableWrapper.h"

namespace SeasonPass {

SeasonPassGoldenTicketPurchasingOfferHandler::SeasonPassGoldenTicketPurchasingOfferHandler(
    SeasonPassEventController& season)
    : season(season),
      task(MainMenuTasksPriorities::SeasonPassGoldenTicketPurchasingOffer,
           {*this, &SeasonPassGoldenTicketPurchasingOfferHandler::IsDue},
           {*this, &SeasonPassGoldenTicketPurchasingOfferHandler::Show}, "SeasonPass_GoldenTicketPurchasingOffers") {}

// If the shop cannot open, nothing is shown, because the player has not asked for it.
bool SeasonPassGoldenTicketPurchasingOfferHandler::IsDue() const {
    const auto& offer = season.data.goldenTicketPurchasingOfferData;
    // The step limit is inclusive: with `minStepRequired` 5, a last passed step index of 5 is
    // enough.
    return offer.isActive && often.IsDue() && !season.IsGoldenTicketPurchased() && !season.data.IsOver() &&
           season.steps.GetLastPassedStepIndex() >= offer.minStepRequired &&
           ShopPopupCreator::IsValidToOpen(*season.ticket.Simple());
}

void SeasonPassGoldenTicketPurchasingOfferHandler::Show(MenuTurn turn) {
    const auto setUp = [this, turn](Popup_SeasonPassGoldenTicketPurchasingOffer& popup) {
        popup.Setup(season);
        // Marked during the popup's setup and not in Show() itself, so an offer whose popup never
        // came up does not count as shown.
        often.MarkShown();
        Events().Propagate(OnSeasonPassGoldenTicketPurchasingOfferOpenedEvent(), this);
        turn.End();
    };
    OpenPopupAsync<Popup_SeasonPassGoldenTicketPurchasingOffer>(
        season.data.Look("Popup_SeasonPassGoldenTicketPurchasingOffer"), {*this, setUp});
}

void SeasonPassGoldenTicketPurchasingOfferHandler::OnPurchased() {
    using Offer = Popup_SeasonPassGoldenTicketPurchasingOffer;
    // Comes before either celebration. The ticket shop's path may call it again, which passes no
    // further steps because nothing is owed by then.
    season.ticket.GoToGoldenTicketIsPurchasedMode();
    if (const Ptr<Offer> popup = GameManager::Instance()->GetPopup<Offer>())
        popup->ShowCelebration();
    else
        season.ticket.CelebrateGoldenTicketPurchase();
}

}  // namespace SeasonPass
