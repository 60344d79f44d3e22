#pragma once

#include <string>
#include <vector>

#include "kit/Describe.h"
#include "kit/Ordered.h"

// What the event and the game server tell each other.
namespace ChickenClicker {

// POST player_event/set_data/
struct ChickenClickerDataModel {
    void Describe(Fields& field);

    double Eggs = 0;
    OrderedMap<std::string, int> Farms = {};  // all of them, with their levels
};
struct SetDataRequestBody {
    void Describe(Fields& field);

    std::string repetition;
    ChickenClickerDataModel data;
};
struct SetDataResponseBody {
    void Describe(Fields& field) {}
};

// GET player_event/REPETITION/referrals/
struct ChickenClickerFriendModel {
    void Describe(Fields& field);

    int Id = 0;
    std::string Username;
    std::string Avatar = {};
    bool Converted = false;  // has paid for something
};
struct GetFriendsResponseBody {
    static constexpr const char* Needed = "friends";
    void Describe(Fields& field);

    std::vector<ChickenClickerFriendModel> friends;
};

// GET player_event/REPETITION/ticket/list/
struct ChickenClickerTicketModel {
    void Describe(Fields& field);

    std::int64_t Id = 0;
    int Key = 0;  // of its prize
    std::string Code;
};
struct GetTicketsResponseBody {
    static constexpr const char* Needed = "tickets";
    void Describe(Fields& field);

    std::vector<ChickenClickerTicketModel> tickets;
};

// POST player_event/ticket/purchase/
struct PurchaseTicketRequestBody {
    void Describe(Fields& field);

    std::string repetition;
    int key = 0;
};
struct PurchaseTicketResponseBody {
    void Describe(Fields& field);

    ChickenClickerTicketModel ticket;
};

}  // namespace ChickenClicker
