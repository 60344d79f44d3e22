#pragma once

#include "liveops/events/chickenclicker/ChickenClickerMainHandler.h"
#include "liveops/events/chickenclicker/ChickenClickerServerModels.h"
#include "liveops/events/common/WebClient.h"
#include "server/client/AskedFor.h"

namespace ChickenClicker {

// Sells raffle tickets for eggs. The tickets are kept on the server. The player pays before the server is asked for a
// ticket, and gets his eggs back if it was not sold.
class ChickenClickerPrizesPanelHandler : public Living {
  public:
    ChickenClickerPrizesPanelHandler(const ChickenClickerEventMetaData& data, ChickenClickerMainHandler& main)
        : data(data), main(main) {}

    void LoadPrizes();         // the player's tickets; without an answer the known ones stay
    void MakeSureOfTickets();  // loads them unless the server has already sent them
    bool IsLoading() const { return client.IsWaiting(ListPath()); }

    int CountOf(const ChickenClickerPrize& prize) const { return TicketCount(data, prize.key).Get(); }
    std::int64_t PriceOf(const ChickenClickerPrize& prize) const { return prize.priceOverCount.At(CountOf(prize)); }
    std::vector<ChickenClickerTicketModel> TicketsOf(const ChickenClickerPrize& prize) const;

    // No ticket is sold before the server has told the player's tickets, which also show whether the last one was sold.
    bool CanPurchase(const ChickenClickerPrize& prize) const;
    void Purchase(const ChickenClickerPrize& prize, Delegate<> onSuccess);

  private:
    std::string ListPath() const { return "player_event/" + data.eventRepetitionUuId + "/ticket/list/"; }
    int CountIn(int prize) const;
    void OnTickets(const GetTicketsResponseBody& answer);
    void OnBought(const ChickenClickerTicketModel& ticket, const Delegate<>& onSuccess);
    void OnNotBought(const BrisquelJWTFailureResponse& failure);
    void AskAgain();
    void GiveBack(const std::function<void()>& apply);

    const ChickenClickerEventMetaData& data;
    ChickenClickerMainHandler& main;
    const AskedFor<TicketOrder> asked{KeyOf(data, "prizes") + "_askedForTicket"};
    std::vector<ChickenClickerTicketModel> tickets;
    bool areTicketsSure = false;
    WebClient client;
    const Connection waiting = client.OnWaitingChanged.Connect(*this, [this](bool) { main.OnDataChanged.Raise(); });
};

}  // namespace ChickenClicker
