#include "tests/support/server/Pursuit.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include "kit/Json.h"
#include "tests/support/server/LocalEvents.h"
#include "tests/support/server/Protocol.h"

namespace gameserver {

namespace {

constexpr int Day = 24 * 3600;

// The newer server sends these three values beside the event's own data, not inside it.
Event& AsNewer(Event& event) {
    event.api = Event::Api::Newer;
    Json data = FromText(event.ownKeys);
    for (const char* toldApart : {"name", "clientEventType", "configVersion"}) data.erase(toldApart);
    event.ownKeys = data.dump();
    return event;
}

}  // namespace

Event& AddPursuit(GameServer& server) {
    std::string sections;
    for (const auto& [rank, icon, coins] : {std::tuple(1, 0, 1000), std::tuple(3, 1, 500), std::tuple(10, 2, 100)})
        sections += fmt::format(R"({}{{"rank": {}, "rewardIcon": {}, "reward": {{"rewards": [
            {{"reward": "CoinReward", "count": {}}}]}}}})",
                                sections.empty() ? "" : ", ", rank, icon, coins);
    return AsNewer(AddLocalEvent(server, "MissionPursuit",
                                 fmt::format(R"({{"originTime": {}, "finishTime": {},
        "leaderboard": {{"sections": [{}]}},
        "lottery": {{"segments": [{{"prize": 0, "badges": 10}}, {{"prize": 1, "badges": 40}},
                                 {{"prize": 2, "badges": 90}}]}}}})",
                                             server.time, Day, sections)));
}

Event& AddDicePeriod(GameServer& server, int days) {
    return AsNewer(AddLocalEvent(server, "MissionPursuitGame1",
                                 fmt::format(R"({{"leaderboardStartTime": {}, "leaderboardEndTime": {},
        "prize": "A bicycle"}})",
                                             server.time - 1, server.time + days * Day)));
}

}  // namespace gameserver
