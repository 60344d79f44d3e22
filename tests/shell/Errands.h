#pragma once

#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

// What a player can ask the servers for himself and for others. Each question must be answered once.
struct Errand {
    std::string name;
    std::function<void()> ask;
    std::shared_ptr<int> answers;
};

class GameServer;
class Random;

// Those of the player whose game runs, with somebody of this server. A few may be refused, as he may be in no team.
std::vector<Errand> ErrandsWith(GameServer& server, Random& random);
