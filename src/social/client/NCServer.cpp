/*
 * Turns each question about the challenges into an HTTP request, and the JSON answer into a typed
 * result. A public function builds the request with Get or Post, picks a reader for the answer's
 * `data`, and hands both to Send, which reports through one of the two callbacks. The readers
 * throw on what they cannot read, and Try turns that into an empty result, so that the caller
 * hears of an InternalServerError instead. Nothing is remembered between requests: a retry holds
 * its own copies of the request and the callbacks.
 */
#include "social/client/NCServer.h"

#include <algorithm>
#include <fmt/format.h>
#include <nlohmann/json.hpp>
#include <span>

#include "foundation/base/StoreFunctionalityManager.h"
#include "kit/Json.h"
#include "kit/ValueType.h"
#include "runtime/device/Device.h"
#include "server/AnswerReading.h"
#include "server/IUserProfile.h"
#include "server/client/ServerConnection.h"
#include "server/client/URLRepositoryService.h"
#include "social/NeighborHoodChallengeLogTag.h"

using namespace NCServer;
using Kind = NCFailureResult::Kind;

namespace {

// --- Requests. The server expects the keys in these orders.

using Keys = std::vector<std::string>;
const Keys PlayerKeys = {"env", "globalUniqueId", "market", "packageName"};
const Keys ChallengeKeys = {"challengeName", "env", "globalUniqueId", "market", "packageName"};

// Any key without a branch gets the challenge name. That is how "challengeName" is filled, but a
// misspelt or new key would silently get it too, or an empty text if the caller gave no name.
std::string ValueOf(const std::string& key, const std::string& challengeName) {
    if (key == "env") return "prod";
    if (key == "market") return std::string(ServiceLocator::Find<StoreFunctionalityManager>().StoreName());
    if (key == "packageName") return ServiceLocator::Find<Device>().AppId();
    if (key == "globalUniqueId") return ServiceLocator::Find<IUserProfile>().GlobalUserId();
    if (key == "limit") return "100";
    return challengeName;
}

// The server's address is looked up when the request is built. A retry sends the finished request
// again, so it keeps the address from then.
HTTPRequest RequestFor(HTTPRequestType type, std::string_view path) {
    const std::string& server = ServiceLocator::Find<URLRepositoryService>().CurrentUrls().QuillmarkServer;
    return {.requestType = type,
            .url = fmt::format("{}/{}", server, path),
            .headers = {{"Content-type", "application/json"}}};
}

HTTPRequest Get(std::string_view path, const Keys& keys, const std::string& challengeName = {}) {
    HTTPRequest request = RequestFor(HTTPRequestType::GET, path);
    for (const std::string& key : keys) request.parameters[key] = ValueOf(key, challengeName);
    return request;
}

Json BodyOf(const Keys& keys, const std::string& challengeName) {
    Json body = Json::object();
    for (const std::string& key : keys) body[key] = ValueOf(key, challengeName);
    return body;
}

HTTPRequest Post(std::string_view path, const Json& body) {
    HTTPRequest request = RequestFor(HTTPRequestType::POST, path);
    request.body = JsonText(body);
    return request;
}

// The words are capitalised, whereas fmt and JSON would write a bool as "true" or "false".
const char* TrueOrFalse(bool value) { return value ? "True" : "False"; }

// --- Answers. Anything that does not fit throws.

Json TreeIn(const std::string& answer) {
    Json tree;
    // Throwing here lets the readers go straight to the keys they need, as they run inside Try.
    if (const JsonResult parsed = ParseJson(answer, tree); !parsed) throw std::invalid_argument(parsed.Text());
    return tree;
}

// Null counts as an empty list, but not as a number or a text.
template <class T>
T ValueIn(const Json& data) {
    T value{};
    if (data.is_null() && ValueTypeOf<T>().GetKind() != ValueType::Kind::List)
        throw std::invalid_argument("a value is missing");
    if (const JsonResult result = ReadAnswer(data, value); !result) throw std::invalid_argument(result.Text());
    return value;
}

// These numbers are added to others, so absurdly large ones are clamped to avoid an overflow.
int CountIn(const Json& data) {
    // Two such numbers add up to 2,000,000,000 at most, which still fits below the int limit of
    // 2,147,483,647; three might not. An answer of 1,500,000,000 is taken as 1,000,000,000.
    constexpr int Most = 1'000'000'000;
    return std::clamp(ValueIn<int>(data), -Most, Most);
}

// One entry without a name makes the whole list unreadable, rather than shortening it. Unlike in
// ValueIn, null is no empty list here: `get` throws unless it finds an array.
Names NamesIn(const Json& list) {
    Names names;
    for (const Json& challenge : list.get<std::vector<Json>>())
        names.push_back(ValueIn<std::string>(challenge.at("challengeName")));
    return names;
}

// Takes the object around `rankingRewards`, not the list itself. A challenge has it under
// `reward`, and the answer to a claim directly under `data`, so this reader serves both.
RankingRewards RankingRewardsIn(const Json& data) {
    RankingRewards rewards;
    for (const Json& reward : data.at("rankingRewards").get<std::vector<Json>>())
        rewards.push_back({ValueIn<int>(reward.at("range").at(0)), ValueIn<int>(reward.at("range").at(1)),
                           ValueIn<std::vector<ServerReward>>(reward.at("rewards"))});
    return rewards;
}

// The times are read as 64-bit numbers, since seconds in an int end at 2,147,483,647.
ChallengeData ChallengeIn(const Json& data) {
    return {ValueIn<std::string>(data.at("name")),
            DateTime::FromUnixSeconds(ValueIn<std::int64_t>(data.at("startTime"))),
            DateTime::FromUnixSeconds(ValueIn<std::int64_t>(data.at("endTime"))), RankingRewardsIn(data.at("reward"))};
}

std::vector<ChallengeData> ChallengesIn(const Json& data) {
    std::vector<ChallengeData> challenges;
    for (const Json& challenge : data.get<std::vector<Json>>()) challenges.push_back(ChallengeIn(challenge));
    return challenges;
}

// The values are matched to the fields of LeaderBoardResult by order alone. Here the position
// comes before the score, but in IncrementLevelScoreResult after it; as both are ints, a swap
// would still compile.
LeaderBoardResult LeaderBoardIn(const Json& data) {
    return {ValueIn<std::vector<LeaderboardRanking>>(data.at("playerRankData")), CountIn(data.at("position")),
            CountIn(data.at("score")), CountIn(data.at("playerParticipateCounter")),
            CountIn(data.at("playerParticipateWithNoZeroScoreCounter"))};
}

// --- Why a request may be refused

struct Refusal {
    std::string_view message;
    Kind kind;
};
// Send and its retries keep only a span of these arrays, so they must outlive every request.
// Arrays local to a function would be gone before the answer comes.
constexpr Refusal ScoreRefusals[] = {{"player-banned-for-this-packageName", Kind::PlayerBanned},
                                     {"challenge-finished_exception", Kind::ChallengeFinished}};
constexpr Refusal ClaimRefusals[] = {{"player_claimed_before", Kind::RewardAlreadyClaimed}};

// Finds the refusal whose message equals the answer's `msg`; if none does, or `msg` is absent, the
// kind stays InternalServerError. Without refusals to look for, the answer is not even parsed, so
// an error that is not JSON is not logged as unreadable.
NCFailureResult FailureIn(const std::string& answer, std::span<const Refusal> refusals) {
    if (refusals.empty()) return {};
    const Json tree = TreeIn(answer);
    for (const Refusal& refusal : refusals) {
        if (tree.value("msg", Json()) != Json(refusal.message)) continue;
        NCFailureResult failure{.kind = refusal.kind};
        // This refusal brings the rewards along, so the caller can still hand them out. If they
        // cannot be read, the exception turns the whole failure into an InternalServerError.
        if (failure.kind == Kind::RewardAlreadyClaimed) failure.rankingRewards = RankingRewardsIn(tree.at("data"));
        return failure;
    }
    return {};
}

// --- Sending

// Returns nothing for an answer that cannot be read, and logs why.
template <class Read>
auto Try(const HTTPRequest& request, const Read& read) -> std::optional<decltype(read())> {
    try {
        return read();
    } catch (const std::exception& reason) {
        DebugPro::LogError<NeighborHoodChallengeLogTag>(
            fmt::format("The answer cannot be read: {}: {}", request.url, reason.what()));
        return {};
    }
}

// Sends the request and passes the `data` of its answer through `read`. When the device is
// offline, `onFailure` is called before this function returns, so callers must be ready for that.
template <class Result, class Read>
void Send(const HTTPRequest& request, Read read, const Success<Result>& onSuccess, const Failure& onFailure,
          std::span<const Refusal> refusals = {}) {
    ServerConnection& connection = ServiceLocator::Find<ServerConnection>();
    // Copies everything, as it may run long after this call has returned. It starts from the top,
    // so the device's connection is checked again.
    const Delegate<> retry(connection, [=] { Send(request, read, onSuccess, onFailure, refusals); });
    if (!ServiceLocator::Find<Device>().IsOnline())
        return onFailure({.kind = Kind::NoInternetConnection, .retryAction = retry});

    const auto succeed = [=](const std::string& answer) {
        // Only the reading happens inside Try. The callbacks run after it, so an exception from
        // one of them is not mistaken for an unreadable answer.
        const auto result = Try(request, [&]() -> Result { return read(TreeIn(answer).at("data")); });
        if (result)
            onSuccess(*result);
        else
            onFailure({});
    };
    // The connection is captured by reference, because `=` alone would copy the service.
    const auto fail = [=, &connection](const std::string& answer) {
        if (connection.IsTimeOut(answer)) return onFailure({.kind = Kind::TimeOut, .retryAction = retry});
        // If the refusal itself cannot be read, the default failure is told, without a retry.
        onFailure(Try(request, [&] { return FailureIn(answer, refusals); }).value_or(NCFailureResult{}));
    };
    connection.Request(request, {connection, succeed}, {connection, fail});
}

}  // namespace

void NCServer::AllChallenges(bool activeChallengesOnly, Success<std::vector<ChallengeData>> onSuccess,
                             Failure onFailure) {
    HTTPRequest request = Get("challenge/get-all", {"packageName"});
    // Set here, as it differs from call to call and ValueOf has no branch for it.
    request.parameters["isActive"] = TrueOrFalse(activeChallengesOnly);
    Send(request, &ChallengesIn, onSuccess, onFailure);
}

void NCServer::OneChallenge(const std::string& name, Success<ChallengeData> onSuccess, Failure onFailure) {
    Send(Get("challenge/get", {"packageName", "challengeName"}, name), &ChallengeIn, onSuccess, onFailure);
}

void NCServer::LeaderBoardRankings(const std::string& name, Success<Rankings> onSuccess, Failure onFailure) {
    const Json body = BodyOf({"env", "market", "packageName", "challengeName", "limit"}, name);
    // A null `data` gives an empty board, but a missing one is a failure.
    Send(Post("leader-board/score", body), &ValueIn<std::vector<LeaderboardRanking>>, onSuccess, onFailure);
}

void NCServer::PlayerRelevantChallenges(Success<PlayerRelevantChallengesResult> onSuccess, Failure onFailure) {
    const auto read = [](const Json& data) {
        return PlayerRelevantChallengesResult{NamesIn(data.at("active")), NamesIn(data.at("notClaimed"))};
    };
    Send(Get("player/challenge/get-all", PlayerKeys), read, onSuccess, onFailure);
}

// Asks the same path as PlayerRelevantChallenges, but with two filters. The answer is then read as
// one plain list, while the other function expects an object with the lists `active` and
// `notClaimed`.
void NCServer::PlayerChallenges(bool isActive, bool isClaimed, Success<Names> onSuccess, Failure onFailure) {
    HTTPRequest request = Get("player/challenge/get-all", PlayerKeys);
    request.parameters["isActive"] = TrueOrFalse(isActive);
    request.parameters["isClaimed"] = TrueOrFalse(isClaimed);
    Send(request, &NamesIn, onSuccess, onFailure);
}

void NCServer::Register(const std::string& name, Success<std::string> onSuccess, Failure onFailure) {
    const Json body = BodyOf({"env", "market", "packageName", "globalUniqueId", "challengeName"}, name);
    // The name is taken from the answer, not from the argument, and the lobby is then entered with
    // that one.
    const auto read = [](const Json& data) { return ValueIn<std::string>(data.at("challengeName")); };
    Send(Post("player/challenge/add", body), read, onSuccess, onFailure);
}

// Each call adds to the total, and a request that timed out may have been counted all the same.
// NCLevelScoringController therefore replaces the plain retry by one that asks for PlayerScore
// first.
void NCServer::IncrementLevelScore(int score, const std::string& name, Success<IncrementLevelScoreResult> onSuccess,
                                   Failure onFailure) {
    Json body = BodyOf(ChallengeKeys, name);
    body["type"] = "SCORE";
    body["score"] = score;
    const auto read = [](const Json& data) {
        return IncrementLevelScoreResult{CountIn(data.at("score")), CountIn(data.at("position"))};
    };
    Send(Post("player/challenge/inc-score", body), read, onSuccess, onFailure, ScoreRefusals);
}

void NCServer::LeaderBoard(const std::string& name, Success<LeaderBoardResult> onSuccess, Failure onFailure) {
    const Json body = BodyOf({"env", "market", "packageName", "challengeName", "globalUniqueId", "limit"}, name);
    Send(Post("leader-board/score-with-player-data", body), &LeaderBoardIn, onSuccess, onFailure);
}

// Here `data` is the bare number rather than an object, so null is a failure.
void NCServer::PlayerRank(const std::string& name, Success<int> onSuccess, Failure onFailure) {
    const Keys keys = {"env", "market", "packageName", "globalUniqueId", "challengeName"};
    Send(Get("leader-board/get-player-position", keys, name), &ValueIn<int>, onSuccess, onFailure);
}

// The total tells NCLevelScoringController whether a lost score was counted. If it expects 500 and
// gets 500, it sends nothing again; if it gets 450, it sends 50 at most.
void NCServer::PlayerScore(const std::string& name, Success<int> onSuccess, Failure onFailure) {
    Keys keys = PlayerKeys;
    keys.push_back("challengeName");
    const auto read = [](const Json& data) { return CountIn(data.at("score")); };
    Send(Get("player/challenge/get", keys, name), read, onSuccess, onFailure);
}

// A second claim fails with RewardAlreadyClaimed, which NCInsideLobbyController treats like a
// success. So a claim whose answer was lost can simply be made again.
void NCServer::ClaimReward(const std::string& name, Success<RankingRewards> onSuccess, Failure onFailure) {
    Send(Post("player/challenge/update/claim", BodyOf(ChallengeKeys, name)), &RankingRewardsIn, onSuccess, onFailure,
         ClaimRefusals);
}
