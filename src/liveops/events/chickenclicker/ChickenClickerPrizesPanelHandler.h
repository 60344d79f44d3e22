#pragma once

#include "liveops/events/chickenclicker/ChickenClickerMainHandler.h"
#include "liveops/events/chickenclicker/ChickenClickerServerModels.h"
#include "liveops/events/common/WebClient.h"
#include "server/client/AskedFor.h"

namespace ChickenClicker {

// Tickets of a raffle, for eggs. The server has them; their eggs are taken before it is asked for one. Prizes are those
// of the data.
class ChickenClickerPrizesPanelHandler : public Living {
  public:
    ChickenClickerPrizesPanelHandler(const ChickenClickerEventMetaData& data, ChickenClickerMainHandler& main)
        : data(data), main(main) {}

    void LoadPrizes();         // the player's tickets; what is known stays without an answer
    void MakeSureOfTickets();  // unless the server has told them
    bool IsLoading() const { return client.IsWaiting(ListPath()); }

    int CountOf(const ChickenClickerPrize& prize) const { return TicketCount(data, prize.key).Get(); }
    std::int64_t PriceOf(const ChickenClickerPrize& prize) const { return prize.priceOverCount.At(CountOf(prize)); }
    std::vector<ChickenClickerTicketModel> TicketsOf(const ChickenClickerPrize& prize) const;

    // None is sold before the server has told how many there are, and so whether the last one was.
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
