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

// The higher the league, the more a rank is worth.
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

Json Texts(std::string_view english, std::string_view persian) {
    return {{"localizedStrings",
             {{{"languageCode", "en"}, {"value", english}}, {{"languageCode", "fa"}, {"value", persian}}}}};
}

// Harder levels bring more badges, and so does a win after two or five lost tries.
Json BadgeFormula(int difficulties) {
    Json table = Json::array();
    for (int difficulty = 0; difficulty < difficulties; ++difficulty) {
        Json conditions = Json::array();
        for (const auto& [losses, badges] : {std::pair(0, 1), std::pair(2, 2), std::pair(5, 4)})
            conditions.push_back({{"minLoseCount", losses}, {"earnableBadgesCount", badges + difficulty}});
        table.push_back({{"levelDifficulty", difficulty}, {"levelMinLoseConditions", conditions}});
    }
    return {{"levelDifficultyConditions", table}};
}

}  // namespace

Event& AddArchery(World& world) {
    Json formula = BadgeFormula(4);
    formula["streakMultiplier"] = {1, 2, 3};
    Json places = Json::array(), milestones = Json::array();
    for (int rank = 1; rank <= 10; ++rank)
        places.push_back({{"rank", rank}, {"reward", Box(1100 - 100 * rank, rank < 4 ? 4 - rank : 0)}});
    for (const int badges : {10, 25, 50})
        milestones.push_back({{"badgeCount", badges}, {"rewards", Box(10 * badges, badges > 10 ? 1 : 0)}});
    const Json data = {
        {"title", Texts("Archery", "تیراندازی")},
        {"badgeEarningFormula", formula},
        {"playersReward", {{"rewards", places}, {"milestoneRewards", milestones}}},
        {"introData",
         {{"introDescription",
           Texts("Win levels for badges. Wins in a row bring more!",
                 "مرحله‌ها را ببر و نشان بگیر. بردهای پشت سر هم بیشتر "
                 "می‌ارزند!")},
          {"introScenario", {{"resourcePath", "liveops/archery/stories/intro"}}},
          {"introRewards", Box(50, 0)}}},
        {"finishDescription", Texts("The contest is over. See how you did!", "مسابقه تمام شد. ببین چندم شدی!")},
        {"serverUpdateRateInMinutes", 10}};
    return world.AddEvent({.id = "Archery",
                           .name = "Archery",
                           .dataType = "Zoror3.LiveOps.Archery.Data.ArcheryEventMetaData",
                           .rootType = "Zoror3.LiveOps.Archery.Game.ArcheryEventRoot",
                           .ownKeys = JsonText(data)});
}

Event& AddTeamBoxes(World& world) {
    Json players = Json::array(), teams = Json::array();
    for (int rank = 1; rank <= 5; ++rank) {
        players.push_back({{"rank", rank}, {"reward", {{"reward", "CoinReward"}, {"count", 600 - 100 * rank}}}});
        if (rank < 4)
            teams.push_back({{"rank", rank}, {"reward", {{"reward", "RainbowBoosterReward"}, {"count", 4 - rank}}}});
    }
    const Json data = {
        {"title", Texts("Team boxes", "جعبه‌های گروهی")},
        {"introDescription",
         Texts("Win levels, and your team gets badges for each.",
               "مرحله‌ها را ببر تا گروهت برای هر کدام نشان بگیرد.")},
        {"finishDescription", Texts("All badges are counted. See what your team has won!",
                                    "همه نشان‌ها شمرده شدند. ببین گروهت چه برده!")},
        {"badgeEarningFormula", BadgeFormula(3)},
        {"playersRewards", {{"rewards", players}}},
        {"teamsRewards", {{"rewards", teams}}}};
    return world.AddEvent({.id = "TeamBox",
                           .name = "TeamBox",
                           .dataType = "Zoror3.LiveOps.TeamBox.Data.TeamBoxEventMetaData",
                           .rootType = "Zoror3.LiveOps.TeamBox.Game.TeamBoxEventRoot",
                           .ownKeys = JsonText(data),
                           .isForTeams = true});
}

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
