/*
 * Offers the simple and the extra golden ticket side by side. Either purchase ends in the same
 * celebration call on the running season, and ShowCelebration swaps the panels here. Closing the
 * popup after that moves the ticket handler on to its purchased mode.
 */
#include "liveops/events/seasonpass/Popup_SeasonPassGoldenTicketShop.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "liveops/events/common/ForRunning.h"
#include "liveops/events/seasonpass/SeasonPassEventController.h"

namespace SeasonPass {

const Named<Popup_SeasonPassGoldenTicketShop, GameState> named("Popup_SeasonPassGoldenTicketShop");

void Popup_SeasonPassGoldenTicketShop::Setup(SeasonPassEventController& newSeason) {
    season = newSeason;
    SeasonPassGoldenTicketHandler& ticket = season->ticket;
    // Shared by both packages. It captures nothing of the popup, so a purchase that completes late
    // does not rely on it.
    const Delegate<> celebrate =
        ForRunning<SeasonPassEventController>([](auto& running) { running.ticket.CelebrateGoldenTicketPurchase(); });
    simplePackage->Setup(ticket.Simple(), {*this, [&ticket, celebrate](const auto&) {
                                               ticket.PurchaseSimpleGoldenTicket(ticket.GoldenTicketPage, celebrate);
                                           }});
    extraPackage->Setup(ticket.Extra(),
                        {*this, [&ticket, celebrate](const auto&) { ticket.PurchaseExtraGoldenTicket(celebrate); }});
    // The extra package is set up in any case and only hidden when it is not on offer; the simple
    // one stays.
    if (!ticket.ShouldShowExtraGoldenTicketOffer()) extraPackage->SetActive(false);
    simplePackage->PlayAppearAnimation();
    extraPackage->PlayAppearAnimation();
}

void Popup_SeasonPassGoldenTicketShop::ShowCelebration() {
    shopPanel->SetActive(false);
    celebrationPanel->SetActive(true);
    // Added only now, so closing the shop without a celebration does not switch the mode.
    OnCloseEvent.Add({season->ticket, &SeasonPassGoldenTicketHandler::GoToGoldenTicketIsPurchasedMode});
}

void Popup_SeasonPassGoldenTicketShop::Describe(Fields& field) {
    GameState::Describe(field);
    field("simplePackage", simplePackage);
    field("extraPackage", extraPackage);
    field("shopPanel", shopPanel);
    field("celebrationPanel", celebrationPanel);
}

}  // namespace SeasonPass
