#include <algorithm>
#include <nlohmann/json.hpp>

#include "kit/Json.h"
#include "tests/support/server/Protocol.h"
#include "tests/support/server/Ranking.h"
#include "tests/support/server/Records.h"

// The neighbourhood challenge.
namespace gameserver {

namespace {

Challenge& ChallengeNamed(World& world, const std::string& name) {
    const auto found = std::ranges::find(world.challenges, name, &Challenge::name);
    if (found != world.challenges.end()) return *found;
    throw Refusal{{404, {{"msg", "challenge_not_found"}}}};
}

Challenge& ChallengeOf(World& world, const Call& call) {
    const bool isInAddress = call.named.contains("challengeName");
    return ChallengeNamed(world, isInAddress ? call["challengeName"] : call.body["challengeName"].get<std::string>());
}

bool Runs(const World& world, const Challenge& challenge) {
    return world.time >= challenge.start && world.time < challenge.end;
}

bool IsClaimed(const Challenge& challenge, const Player& player) {
    return std::ranges::find(challenge.claimedBy, &player) != challenge.claimedBy.end();
}

Ranking<Player> RankingOf(const Challenge& challenge) {
    Ranking<Player> ranking;
    for (const auto& [player, score] : challenge.scores) ranking.Add(player, score);
    return ranking;
}

Json Rows(const Ranking<Player>& ranking) {
    Json rows = Json::array();
    for (const auto& [player, score] : ranking)
        if (rows.size() < 100)
            rows.push_back({{"globalUniqueId", player->globalId},
                            {"username", player->name},
                            {"rank", ranking.PositionOf(player)},
                            {"score", score}});
    return rows;
}

Json Record(const Challenge& challenge) {
    return {{"name", challenge.name},
            {"startTime", challenge.start},
            {"endTime", challenge.end},
            {"reward", {{"rankingRewards", FromText(challenge.rankingRewards)}}}};
}

Answer AllChallenges(World& world, const Call& call) {
    Json all = Json::array();
    for (const Challenge& challenge : world.challenges)
        if (call["isActive"] != "True" || Runs(world, challenge)) all.push_back(Record(challenge));
    return Ok(all);
}

Answer OneChallenge(World& world, const Call& call) { return Ok(Record(ChallengeOf(world, call))); }

template <class Condition>
Json NamesOf(const World& world, Player& player, Condition condition) {
    Json names = Json::array();
    for (const Challenge& challenge : world.challenges)
        if (challenge.scores.contains(&player) && condition(challenge))
            names.push_back({{"challengeName", challenge.name}});
    return names;
}

Answer OwnChallenges(World& world, const Call& call) {
    Player& player = call.Asker(world);
    const Json active = NamesOf(world, player, [&](const Challenge& challenge) { return Runs(world, challenge); });
    const Json notClaimed = NamesOf(world, player, [&](const Challenge& challenge) {
        return world.time >= challenge.end && !IsClaimed(challenge, player);
    });
    return Ok({{"active", active}, {"notClaimed", notClaimed}});
}

Answer ChosenChallenges(World& world, const Call& call) {
    Player& player = call.Asker(world);
    return Ok(NamesOf(world, player, [&](const Challenge& challenge) {
        return Runs(world, challenge) == (call["isActive"] == "True") &&
               IsClaimed(challenge, player) == (call["isClaimed"] == "True");
    }));
}

Answer TakePart(World& world, const Call& call) {
    Challenge& challenge = ChallengeOf(world, call);
    if (!Runs(world, challenge)) throw Refusal{{400, {{"msg", "challenge-finished_exception"}}}};
    challenge.scores.try_emplace(&call.Asker(world));
    return Ok({{"challengeName", challenge.name}});
}

Answer AddScore(World& world, const Call& call) {
    Player& player = call.Asker(world);
    Challenge& challenge = ChallengeOf(world, call);
    if (player.isBanned) throw Refusal{{403, {{"msg", "player-banned-for-this-packageName"}}}};
    if (!Runs(world, challenge)) throw Refusal{{400, {{"msg", "challenge-finished_exception"}}}};
    const int total = challenge.scores[&player] += call.body["score"].get<int>();
    return Ok({{"score", total}, {"position", RankingOf(challenge).PositionOf(&player)}});
}

Answer Score(World& world, const Call& call) {
    return Ok({{"score", RankingOf(ChallengeOf(world, call)).ScoreOf(&call.Asker(world))}});
}

Answer Position(World& world, const Call& call) {
    return Ok(RankingOf(ChallengeOf(world, call)).PositionOf(&call.Asker(world)));
}

Answer Board(World& world, const Call& call) {
    const Player& player = call.Asker(world);
    const Challenge& challenge = ChallengeOf(world, call);
    const Ranking<Player> ranking = RankingOf(challenge);
    return Ok({{"playerRankData", Rows(ranking)},
               {"position", ranking.PositionOf(&player)},
               {"score", ranking.ScoreOf(&player)},
               {"playerParticipateCounter", challenge.scores.size()},
               {"playerParticipateWithNoZeroScoreCounter",
                std::ranges::count_if(challenge.scores, [](const auto& row) { return row.second != 0; })}});
}

Answer BoardRows(World& world, const Call& call) { return Ok(Rows(RankingOf(ChallengeOf(world, call)))); }

Answer Claim(World& world, const Call& call) {
    Player& player = call.Asker(world);
    Challenge& challenge = ChallengeOf(world, call);
    const Json prizes = {{"rankingRewards", FromText(challenge.rankingRewards)}};
    if (world.time < challenge.end) throw Refusal{{400, {{"msg", "challenge-not-finished"}}}};
    if (IsClaimed(challenge, player)) throw Refusal{{400, {{"msg", "player_claimed_before"}, {"data", prizes}}}};
    challenge.claimedBy.push_back(&player);
    return Ok(prizes);
}

}  // namespace

std::vector<Family> ChallengeRequests() {
    const std::string market = R"("market": "CafeBazaar" or "GooglePlay" or "Myket")";
    const std::string player = R"("env": "prod", "globalUniqueId": text, )" + market + R"(, "packageName": text)";
    const std::string place = R"({"env": "prod", )" + market + R"(, "packageName": text, )";
    const std::string asker = "env=prod&globalUniqueId=<globalUniqueId>&market=<market>&packageName=<package>";
    return {{.base = "/game",
             .headers = {{"Content-type", "application/json"}},
             .routes = {
                 {"GET /challenge/get-all?packageName=<package>&isActive=<isActive>", "", AllChallenges},
                 {"GET /challenge/get?packageName=<package>&challengeName=<challengeName>", "", OneChallenge},
                 {"GET /player/challenge/get-all?" + asker, "", OwnChallenges},
                 {"GET /player/challenge/get-all?" + asker + "&isActive=<isActive>&isClaimed=<isClaimed>", "",
                  ChosenChallenges},
                 {"POST /player/challenge/add", place + R"("globalUniqueId": text, "challengeName": text})", TakePart},
                 {"POST /player/challenge/inc-score",
                  R"({"challengeName": text, )" + player + R"(, "type": "SCORE", "score": int})", AddScore},
                 {"GET /player/challenge/get?" + asker + "&challengeName=<challengeName>", "", Score},
                 {"POST /player/challenge/update/claim", R"({"challengeName": text, )" + player + "}", Claim},
                 {"POST /leader-board/score-with-player-data",
                  place + R"("challengeName": text, "globalUniqueId": text, "limit": "100"})", Board},
                 {"POST /leader-board/score", place + R"("challengeName": text, "limit": "100"})", BoardRows},
                 {"GET /leader-board/get-player-position?env=prod&market=<market>&packageName=<package>"
                  "&globalUniqueId=<globalUniqueId>&challengeName=<challengeName>",
                  "", Position},
             }}};
}

}  // namespace gameserver
