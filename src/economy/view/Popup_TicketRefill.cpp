#include "economy/view/Popup_TicketRefill.h"

#include <algorithm>

#include "ads/AdvertisementPlacementsManager.h"
#include "kit/ValueType.h"
#include "shell/framework/Localization.h"
#include "social/NeighborhoodChallengeManager.h"
#include "ui/popups/Popup_ConfirmBox.h"

const Named<Popup_TicketRefill, GameState> named("Popup_TicketRefill");

void Popup_TicketRefill::Setup(Delegate<> newOnRefillAction) {
    ticket = Challenge().Ticket();
    onRefillAction = std::move(newOnRefillAction);
    ShowPrice();
    changes = ticket->OnValueChanged.Connect(*this, &Popup_TicketRefill::ShowTickets);
    ShowTickets(0, ticket->CurrentValue());
}

void Popup_TicketRefill::ShowTickets(int, int count) {
    const auto& adverts = Adverts();
    ShowCount(count, ticket->IsFull(), adverts.IsAvailable<TicketsPopupAdPlacement>());
}

void Popup_TicketRefill::Update() {
    if (!ticket->IsFull()) ShowTimer(static_cast<int>(std::max(0.f, ticket->RemainingSecondsToNextRegeneration())));
}

void Popup_TicketRefill::OnBuyButtonClick() {
    if (!Buy("buy ticket", [this] { ticket->Refill(); }, "lobby", onRefillAction, "Message/FullTicket")) return;
    onRefillAction();
    Events().Propagate(NCTicketBuyEvent(), this);
}

void Popup_TicketRefill::GetTicketsByWatchingVideoAd() {
    auto& adverts = Adverts();
    const auto tell = [] { Popup_ConfirmBox::Tell(Localized("Message/TicketPopup/YouGotThreeTickets")); };
    adverts.Play<TicketsPopupAdPlacement>({}, {adverts, tell}, {});
}

void Popup_TicketRefill::Describe(Fields& field) {
    RefillPopup::Describe(field);
    field.Call("OnBuyButtonClick", &Popup_TicketRefill::OnBuyButtonClick);
    field.Call("GetTicketsByWatchingVideoAd", &Popup_TicketRefill::GetTicketsByWatchingVideoAd);
}
