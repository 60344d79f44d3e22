/*
 * Holds the made-up friends and tickets apart from the script and the board that exist only while
 * the mock is switched on, so the former outlive switching it off and on.
 */
#pragma once

#include <optional>

#include "liveops/events/chickenclicker/ChickenClickerMainHandler.h"
#include "liveops/events/chickenclicker/ChickenClickerServerModels.h"
#include "liveops/events/common/MadeUpBoard.h"
#include "server/client/AnswerScript.h"

namespace ChickenClicker {

// For developers: answers all of the event's requests in place of the server.
class ChickenClickerMockServer : public Living {
  public:
    ChickenClickerMockServer(const ChickenClickerEventMetaData& data, ChickenClickerMainHandler& main)
        : data(data), main(main) {}

    void SetMockBehaviour(bool enabled);
    // The friend appears with the next answer to a request for the list, as nothing is sent from
    // here.
    void AddFriend();

  private:
    std::string Nothing(const HttpRequest<>&) { return "{}"; }
    std::string Friends(const HttpRequest<>&);
    std::string Tickets(const HttpRequest<>&);
    std::string NewTicket(const HttpRequest<>& purchase);

    ChickenClickerTicketModel MakeTicket(int prize, int number);
    void FillTickets();

    const ChickenClickerEventMetaData& data;
    ChickenClickerMainHandler& main;
    GetFriendsResponseBody friends;
    // Also part of each ticket's code.
    int userId = 0;  // 0 until the tickets are made up
    GetTicketsResponseBody tickets;
    // Empty while the mock is off, and built anew each time it is switched on.
    std::optional<AnswerScript> script;
    std::optional<MadeUpBoard> board;
};

}  // namespace ChickenClicker
