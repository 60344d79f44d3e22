#pragma once

#include <optional>

#include "liveops/events/chickenclicker/ChickenClickerEventMetaData.h"
#include "liveops/events/chickenclicker/ChickenClickerServerModels.h"
#include "server/client/AnswerScript.h"

namespace ChickenClicker {

// For those who make the game: answers in place of the server whatever the farm asks of it.
class ChickenClickerMockServer : public Living {
  public:
    explicit ChickenClickerMockServer(const ChickenClickerEventMetaData& data) : data(data) {}

    void SetMockBehaviour(bool enabled);
    void AddFriend();

  private:
    std::string Nothing(const HttpRequest<>&) { return "{}"; }
    std::string Friends(const HttpRequest<>&);
    std::string Tickets(const HttpRequest<>&);
    std::string NewTicket(const HttpRequest<>& purchase);
    std::string Board(const HttpRequest<>&);
    std::string NewScore(const HttpRequest<>& update);

    ChickenClickerTicketModel MakeTicket(int prize, int number);
    void FillTickets();

    const ChickenClickerEventMetaData& data;
    GetFriendsResponseBody friends;
    int userId = 0;  // 0: no tickets were drawn yet
    GetTicketsResponseBody tickets;
    std::optional<AnswerScript> script;
};

}  // namespace ChickenClicker
