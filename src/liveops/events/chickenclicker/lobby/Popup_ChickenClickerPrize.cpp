/*
 * Shows one raffle prize with the player's tickets and sells another. Setup connects UpdatePrize
 * to the main handler's data signal, starts a routine that keeps asking for the tickets, and draws
 * once at the start. UpdatePrize takes count, price and rows from the prizes panel handler. A
 * purchase goes to that handler as well, and its callback replaces this popup with the success
 * popup.
 */
#include "liveops/events/chickenclicker/lobby/Popup_ChickenClickerPrize.h"

#include "kit/Numbers.h"
#include "kit/ValueType.h"
#include "liveops/events/chickenclicker/ChickenClickerEventController.h"
#include "liveops/events/chickenclicker/NumberUtility.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_FetchableWrapper.h"

namespace ChickenClicker {

const Named<Popup_ChickenClickerPrize, GameState> named("Popup_ChickenClickerPrize");
const Named<Popup_ChickenClickerTicketPurchaseSucceed, GameState> namedSuccess(
    "Popup_ChickenClickerTicketPurchaseSucceed");
const Named<ChickenClickerTicketListItem, Base> namedTicket("ChickenClickerTicketListItem");

void ChickenClickerTicketListItem::Setup(const Ticket& ticket) {
    numberText->SetText(std::to_string(ticket.number));
    codeText->SetText(ticket.code);
}

void ChickenClickerTicketListItem::Describe(Fields& field) {
    Base::Describe(field);
    field("numberText", numberText);
    field("codeText", codeText);
}

void Popup_ChickenClickerPrize::Setup(ChickenClickerEventController& newEvent, const ChickenClickerPrize& newPrize) {
    event = newEvent;
    prize = newPrize;
    icon->SetSprite(prize->icon.resourcePath);
    titleText->SetText(prize->title.GetValue());
    dataChanged = event->Main().OnDataChanged.Connect(*this, &Popup_ChickenClickerPrize::UpdatePrize);
    StartRoutine(AskForTickets());
    UpdatePrize();
}

// Asks again and again: no ticket is sold before the server has answered, and the network may be gone for a while.
Routine Popup_ChickenClickerPrize::AskForTickets() {
    // The wait stands in the step of the loop, so the first request goes out before any waiting
    // and the next ones follow ten seconds apart. The loop has no end of its own.
    for (;; co_await Seconds(10)) event->PrizesPanel().MakeSureOfTickets();
}

void Popup_ChickenClickerPrize::UpdatePrize() {
    const ChickenClickerPrizesPanelHandler& prizes = event->PrizesPanel();
    countText->SetText(Localized("ChickenClicker/Prizes/Tickets", GroupedText(std::int64_t(prizes.CountOf(*prize)))));
    priceText->SetText(NumberUtility::Simplify(prizes.PriceOf(*prize)));
    purchaseButton->SetInteractable(prizes.CanPurchase(*prize));
    std::vector<ChickenClickerTicketListItem::Ticket> items;
    // The number is the position in this list and not part of the ticket. It is taken before the
    // row is added: the first gets 0 + 1 = 1, the second 1 + 1 = 2.
    for (const ChickenClickerTicketModel& ticket : prizes.TicketsOf(*prize))
        items.push_back({static_cast<int>(items.size()) + 1, ticket.Code});
    // All rows are handed over anew on each data change, so nothing here has to track which
    // tickets were added.
    tickets->Show(*ticketMolde, items, &ChickenClickerTicketListItem::Setup);
    noTickets->SetActive(items.empty());
}

void Popup_ChickenClickerPrize::OnPurchaseClick() {
    // The popup stays open after the click. It closes only when the handler calls OnPurchased.
    event->PrizesPanel().Purchase(*prize, {*this, &Popup_ChickenClickerPrize::OnPurchased});
}

void Popup_ChickenClickerPrize::OnPurchased() {
    Close();
    OpenPopupAsync<Popup_ChickenClickerTicketPurchaseSucceed>(
        "liveops/chickenclicker/Popup_ChickenClickerTicketPurchaseSucceed", {});
}

void Popup_ChickenClickerPrize::Describe(Fields& field) {
    GameState::Describe(field);
    field("icon", icon);
    field("titleText", titleText);
    field("countText", countText);
    field("priceText", priceText);
    field("purchaseButton", purchaseButton);
    field("ticketMolde", ticketMolde);
    field("tickets", tickets);
    field("noTickets", noTickets);
    field.Call("OnPurchaseClick", &Popup_ChickenClickerPrize::OnPurchaseClick);
}

}  // namespace ChickenClicker
