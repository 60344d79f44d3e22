#include "tests/support/server/Contests.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include "kit/Json.h"

namespace gameserver {

namespace {

constexpr int Leagues = 5;
constexpr int SilverLeague = 3;

Json Box(int coins, int boosters) {
    Json rewards = {{{"reward", "CoinReward"}, {"count", coins}}};
    if (boosters > 0) rewards.push_back({{"reward", "RainbowBoosterReward"}, {"count", boosters}});
    return {{"rewards", rewards}};
}

// The higher the league, the more its places are worth.
Json RankRewards() {
    Json all = Json::array();
    constexpr struct {
        int from, to, coins, boosters;
    } places[] = {{1, 1, 500, 3}, {2, 2, 300, 2}, {3, 3, 200, 1}, {4, 10, 50, 0}};
    for (const auto& [from, to, coins, boosters] : places) {
        Json leagues = Json::array();
        for (int league = 1; league <= Leagues; ++league)
            leagues.push_back({{"league", league}, {"reward", Box(coins * league, boosters)}});
        all.push_back({{"rankRange", {{"minRank", from}, {"maxRank", to}}}, {"leagues", leagues}});
    }
    return {{"rankRewards", all}};
}

Json LeagueChanges() {
    constexpr int Up = 0, Down = 1;
    return {{"changes",
             {{{"rankRange", {{"minRank", 1}, {"maxRank", 5}}}, {"change", Up}},
              {{"rankRange", {{"minRank", 21}, {"maxRank", 1000}}}, {"change", Down}}}}};
}

}  // namespace

Event& AddLeague(World& world, std::string_view name) {
    Json data = {{"joinScore", 20},
                 {"calculatingTime", 1800},
                 {"joinReward", {{"reward", "CoinReward"}, {"count", 100}}},
                 {"rewardsTable", RankRewards()},
                 {"leagueChangesTable", LeagueChanges()}};
    if (name == "DizudaRiro")
        for (const int score : {500, 1500, 4000})
            data["groupRewards"].push_back({{"score", score}, {"reward", Box(score / 10, 1)}});
    const std::string names = fmt::format("Zoror3.LiveOps.ObjectiveLeague.{}", name);
    return world.AddEvent({.id = std::string(name),
                           .name = std::string(name),
                           .dataType = fmt::format("{}.Data.{}EventMetaData", names, name),
                           .rootType = fmt::format("{}.Game.{}EventRoot", names, name),
                           .ownKeys = JsonText(data),
                           .firstLeague = SilverLeague});
}

void AddRivals(World& world, Event& event, int count, int bestScore) {
    for (int i = 0; i < count; ++i) {
        Player& rival = world.Player(fmt::format("Rival {}", i + 1));
        event.participants[&rival] = {.joinTime = event.start, .score = bestScore - bestScore * i / count};
    }
}

}  // namespace gameserver
