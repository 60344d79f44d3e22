#pragma once

#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

// A request that a player can make to the servers, for himself or others. Each must get exactly one answer.
struct Errand {
    std::string name;
    std::function<void()> ask;
    std::shared_ptr<int> answers;
};

class GameServer;
class Random;

// All requests of the current player that concern somebody on this server. Some may be refused, as the player may be in
// no team.
std::vector<Errand> ErrandsWith(GameServer& server, Random& random);
