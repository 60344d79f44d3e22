/*
 * Sells tickets for eggs and keeps each order open until its outcome is known. Purchase() takes
 * the price and notes the order in one write, then sends the request. A ticket in the answer
 * settles the order, and a refusal gives the price back. After any other failure the list is
 * loaded again, and OnTickets() decides by the number of tickets whether the sale took place.
 */
#include "liveops/events/chickenclicker/ChickenClickerPrizesPanelHandler.h"

#include <algorithm>

#include "kit/ValueType.h"

namespace ChickenClicker {

namespace {

const std::string PurchasePath = "player_event/ticket/purchase/";

}  // namespace

// Loading and buying never run side by side: a list from before a purchase could not tell whether the ticket was sold.
void ChickenClickerPrizesPanelHandler::LoadPrizes() {
    if (!main.HasServer() || IsLoading() || client.IsWaiting(PurchasePath)) return;
    client
        .CreateRequest<GetTicketsResponseBody>(HttpRequest<>(ListPath()),
                                               {*this, &ChickenClickerPrizesPanelHandler::OnTickets})
        .RunInBackground()
        .Send();
}

void ChickenClickerPrizesPanelHandler::MakeSureOfTickets() {
    if (!areTicketsSure) LoadPrizes();
}

int ChickenClickerPrizesPanelHandler::CountIn(int prize) const {
    return static_cast<int>(std::ranges::count(tickets, prize, &ChickenClickerTicketModel::Key));
}

std::vector<ChickenClickerTicketModel> ChickenClickerPrizesPanelHandler::TicketsOf(
    const ChickenClickerPrize& prize) const {
    std::vector<ChickenClickerTicketModel> own;
    std::ranges::copy_if(tickets, std::back_inserter(own),
                         [&prize](const ChickenClickerTicketModel& ticket) { return ticket.Key == prize.key; });
    return own;
}

// If the answer to a purchase was lost, one more ticket than before shows that it was sold.
void ChickenClickerPrizesPanelHandler::OnTickets(const GetTicketsResponseBody& answer) {
    // The new list has to be in place first, because CountIn() below counts in it.
    tickets = answer.tickets;
    areTicketsSure = true;
    const TicketOrder order = asked.Open();
    // If 2 tickets were held when the order was made, a list with 2 means unsold and the price
    // goes back, while 3 means sold.
    const bool isUnsold = order.isOpen && CountIn(order.prize) <= order.count;
    // Handed to both branches, so that the counts are stored in the same write that settles the
    // order.
    const auto store = [this] {
        for (const ChickenClickerPrize& prize : data.prizes) TicketCount(data, prize.key).Set(CountIn(prize.key));
    };
    isUnsold ? GiveBack(store) : main.Change([this, &store] {
        store();
        asked.Settle();
    });
}

// The list must be sure because the number held now is what a lost answer is later judged by. A
// second open order would blur that comparison.
bool ChickenClickerPrizesPanelHandler::CanPurchase(const ChickenClickerPrize& prize) const {
    return areTicketsSure && !asked.Open().isOpen && !IsLoading() && main.CanPurchase(PriceOf(prize));
}

void ChickenClickerPrizesPanelHandler::Purchase(const ChickenClickerPrize& prize, Delegate<> onSuccess) {
    if (!CanPurchase(prize)) return;
    const std::int64_t price = PriceOf(prize);
    // Noted before the request goes out, so that the price can still be returned, or the sale
    // recognised, if no answer comes.
    main.TryPurchase(price, [this, &prize, price] { asked.Ask({true, prize.key, price, CountOf(prize)}); });
    const auto onBought = [this, onSuccess](const PurchaseTicketResponseBody& answer) {
        OnBought(answer.ticket, onSuccess);
    };
    client.SendRequest<PurchaseTicketResponseBody>(
        HttpRequest(PurchasePath, "POST", PurchaseTicketRequestBody{data.eventRepetitionUuId, prize.key}),
        {*this, onBought}, {*this, &ChickenClickerPrizesPanelHandler::OnNotBought});
}

void ChickenClickerPrizesPanelHandler::OnBought(const ChickenClickerTicketModel& ticket, const Delegate<>& onSuccess) {
    // A ticket for another prize says nothing about this order, so the list has to decide.
    if (ticket.Key != asked.Open().prize) return AskAgain();
    tickets.push_back(ticket);
    main.Change([this, &ticket] {
        const PersistentInt count = TicketCount(data, ticket.Key);
        count.Set(count.Get() + 1);
        asked.Settle();
    });
    onSuccess();
}

void ChickenClickerPrizesPanelHandler::OnNotBought(const BrisquelJWTFailureResponse& failure) {
    // Only a refusal proves that nothing was sold. After other failures the ticket may exist, and
    // giving back the price at once could make it free.
    failure.IsRefusal() ? GiveBack([] {}) : AskAgain();
}

void ChickenClickerPrizesPanelHandler::AskAgain() {
    // Blocks further purchases until a list arrives. If loading cannot start now,
    // MakeSureOfTickets() tries again.
    areTicketsSure = false;
    LoadPrizes();
}

void ChickenClickerPrizesPanelHandler::GiveBack(const std::function<void()>& apply) {
    // The price is read before the write begins, while the order is still open.
    main.GiveReward(static_cast<double>(asked.Open().price), [this, &apply] {
        apply();
        asked.Settle();
    });
}

}  // namespace ChickenClicker
