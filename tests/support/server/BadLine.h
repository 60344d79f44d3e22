#pragma once

#include "kit/Random.h"
#include "tests/support/server/GameServer.h"

// The connection of somebody on a train. About every third answer is late, lost, refused or wrong.
//
//     BadLine line(server, random);
//     line.isBad = true;
class BadLine {
  public:
    BadLine(GameServer& server, Random& random) : random(random) {
        server.line = [this](const gameserver::Request&) { return NextFate(); };
    }

    bool isBad = false;

  private:
    GameServer::Script NextFate() {
        if (!isBad || random.Index(3) > 0) return {};
        const std::int64_t late = random.Index(2) ? static_cast<std::int64_t>(random.Index(16)) : 0;
        switch (random.Index(9)) {
            case 0:
            case 1:
            case 2:
                return {.late = 1 + late};
            case 3:
                return {.late = late, .breaksOff = true};  // the server did it, but the answer is lost
            case 4:
                return {.status = 500, .late = late, .breaksOff = true};  // the request never arrived
            case 5:
                return {.status = GameServer::BadGateway, .late = late};
            case 6:
                return {.status = random.Index(2) ? 500 : 429, .late = late};
            case 7:
                return {.status = 200, .body = R"({"player_rank_data": [], "position": -1})"};  // no board yet
            default:
                return {.status = 200, .body = "<html>Log in to the hotel's network</html>"};
        }
    }

    Random& random;
};
