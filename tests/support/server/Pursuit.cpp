#include "tests/support/server/Pursuit.h"

#include <fmt/format.h>

#include "tests/support/server/LocalEvents.h"

namespace gameserver {

namespace {

constexpr int Day = 24 * 3600;

}  // namespace

Event& AddPursuit(GameServer& server) {
    std::string sections;
    for (const auto& [rank, icon, coins] : {std::tuple(1, 0, 1000), std::tuple(3, 1, 500), std::tuple(10, 2, 100)})
        sections += fmt::format(R"({}{{"rank": {}, "rewardIcon": {}, "reward": {{"rewards": [
            {{"reward": "CoinReward", "count": {}}}]}}}})",
                                sections.empty() ? "" : ", ", rank, icon, coins);
    Event& pursuit = AddLocalEvent(server, "MissionPursuit",
                                   fmt::format(R"({{"originTime": {}, "finishTime": {},
        "leaderboard": {{"sections": [{}]}},
        "lottery": {{"segments": [{{"prize": 0, "badges": 10}}, {{"prize": 1, "badges": 40}},
                                 {{"prize": 2, "badges": 90}}]}}}})",
                                               server.time, Day, sections));
    pursuit.api = Event::Api::Newer;
    return pursuit;
}

Event& AddDicePeriod(GameServer& server, int days) {
    Event& period = AddLocalEvent(server, "MissionPursuitGame1",
                                  fmt::format(R"({{"leaderboardStartTime": {}, "leaderboardEndTime": {},
        "prize": "A bicycle"}})",
                                              server.time - 1, server.time + days * Day));
    period.api = Event::Api::Newer;
    return period;
}

}  // namespace gameserver
