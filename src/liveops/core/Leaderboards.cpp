#include "liveops/core/Leaderboards.h"

#include <fmt/format.h>
#include <limits>

#include "kit/ValueType.h"
#include "liveops/core/BrisquelLiveOpsServerCommunicationPortV2.h"
#include "runtime/device/Device.h"
#include "server/ITimeManager.h"
#include "server/client/BrisquelServerCommunicationService.h"
#include "server/client/URLRepositoryService.h"

namespace {

struct UpdatePlayerScoreRequestBody {
    std::string id;
    int score = 0;

    void Describe(Fields& field) {
        field("repetition_uuid", id);
        field("player_score", score);
    }
};

// An answer that cannot be read counts as a failure of the server.
template <class Answer>
void Send(const HttpRequest<>& request, Living& asker, Delegate<const Answer&> onSuccess,
          Delegate<ServerRequestingResult> onFail) {
    const auto take = [onSuccess, onFail](Ptr<const Answer> answer) {
        answer ? onSuccess(*answer) : onFail(ServerRequestingResult::ServerFailure);
    };
    const auto fail = [onFail](const BrisquelJWTFailureResponse& response) {
        onFail(FetchServerRequestFailureResult(response));
    };
    ServiceLocator::Find<BrisquelServerCommunicationService>().ServerRequestHandler().SendRequest<Answer>(
        request, {asker, take}, {asker, fail});
}

HttpRequest<> BoardRequest(std::string_view board, BoardTime time) {
    return HttpRequest<>(BrisquelLiveOpsServerCommunicationPortV2::PathOf(
        fmt::format("{}/{}", board, time == BoardTime::Final ? "history/" : "")));
}

// A board as the server sent it. Place and score are the player's or his team's. If the server left one of them out, it
// is `LeftOut` and not 0.
template <class Board, int Board::* Place, int Board::* Score>
struct ReceivedBoard : Board {
    static constexpr int LeftOut = std::numeric_limits<int>::min();
    ReceivedBoard() { this->*Place = this->*Score = LeftOut; }

    bool HasOnlyOneNumber() const {
        return (this->*Place > 0 && this->*Score == LeftOut) || (this->*Place == LeftOut && this->*Score > 0);
    }
    Board WithZeros() const {
        Board board = *this;
        for (int Board::* number : {Place, Score})
            if (board.*number == LeftOut) board.*number = 0;
        return board;
    }
};
using ReceivedPlayersBoard =
    ReceivedBoard<PlayersLeaderboard, &PlayersLeaderboard::PlayerPosition, &PlayersLeaderboard::PlayerScore>;
using ReceivedTeamsBoard = ReceivedBoard<TeamsLeaderboard, &TeamsLeaderboard::TeamRank, &TeamsLeaderboard::TeamScore>;

// If the player is not on the board, the answer may leave out his numbers. But a final board with only one of his two
// numbers counts as a failure, because it would cost him his prize.
template <class Answer, class Board>
void SendForBoard(std::string_view path, BoardTime time, Living& asker, Delegate<const Board&> onSuccess,
                  Delegate<ServerRequestingResult> onFail) {
    const auto take = [time, onSuccess, onFail](const Answer& answer) {
        if (time == BoardTime::Final && answer.HasOnlyOneNumber()) return onFail(ServerRequestingResult::ServerFailure);
        onSuccess(answer.WithZeros());
    };
    Send<Answer>(BoardRequest(path, time), asker, {asker, take}, onFail);
}

HttpRequest<> ScoreRequest(std::string_view kind, const std::string& repetition, int score) {
    return HttpRequest(
        BrisquelLiveOpsServerCommunicationPortV2::PathOf(fmt::format("{}/leaderboard/update_score/", kind)), "POST",
        UpdatePlayerScoreRequestBody{repetition, score});
}

}  // namespace

bool IsServerKnown() {
    return ServiceLocator::Has<URLRepositoryService>() &&
           !ServiceLocator::Find<URLRepositoryService>().CurrentUrls().JWTServer.empty();
}

bool IsTimeSure() { return ServerTime().IsSurelySyncedWithServer() || !IsServerKnown(); }

// A phone can be offline in several ways. If it has never reached the server, it has no access and does not even ask.
// If it loses its network after asking, no answer comes. If its network leads nowhere, the server's name is not found.
ServerRequestingResult FetchServerRequestFailureResult(const BrisquelJWTFailureResponse& response) {
    constexpr int Offline = 503, NoAccess = 401, UnknownHost = 404;
    const bool isOffline = response.statusCode == NoAccess || response.statusCode == UnknownHost ||
                           !ServiceLocator::Find<Device>().IsOnline();
    if (response.statusCode == Offline || (!response.isFromServer && isOffline))
        return ServerRequestingResult::InternetNotConnected;
    return response.IsRefusal() && response.statusCode != NoAccess ? ServerRequestingResult::Refusal
                                                                   : ServerRequestingResult::ServerFailure;
}

void PlayerEventBoard::GetPlayerLeaderboard(BoardTime time, Delegate<const PlayersLeaderboard&> onSuccess,
                                            Delegate<ServerRequestingResult> onFail) {
    SendForBoard<ReceivedPlayersBoard>(fmt::format("player_event/{}/leaderboard", repetition), time, *this,
                                       std::move(onSuccess), std::move(onFail));
}

void PlayerEventBoard::UpdatePlayerScore(int score, Delegate<const PlayersLeaderboard::Leaderboard&> onSuccess,
                                         Delegate<ServerRequestingResult> onFail) {
    Send(ScoreRequest("player_event", repetition, score), *this, std::move(onSuccess), std::move(onFail));
}

void TeamEventBoard::GetPlayerLeaderboard(BoardTime time, Delegate<const PlayersLeaderboard&> onSuccess,
                                          Delegate<ServerRequestingResult> onFail) {
    SendForBoard<ReceivedPlayersBoard>(fmt::format("team_event/{}/leaderboard/player", repetition), time, *this,
                                       std::move(onSuccess), std::move(onFail));
}

void TeamEventBoard::GetTeamLeaderboard(BoardTime time, Delegate<const TeamsLeaderboard&> onSuccess,
                                        Delegate<ServerRequestingResult> onFail) {
    SendForBoard<ReceivedTeamsBoard>(fmt::format("team_event/{}/leaderboard/team", repetition), time, *this,
                                     std::move(onSuccess), std::move(onFail));
}

void TeamEventBoard::UpdatePlayerScore(int score, Delegate<const RankingInfo&> onSuccess,
                                       Delegate<ServerRequestingResult> onFail) {
    Send(ScoreRequest("team_event", repetition, score), *this, std::move(onSuccess), std::move(onFail));
}

// The two kinds of events use different names for the same values.
void PlayersLeaderboard::Leaderboard::Describe(Fields& field) {
    field("id", Id, {.formerly = {"player_id"}});
    field("rank", Rank);
    field("score", Score);
    field("profile_name", Username, {.formerly = {"username"}});
    field("avatar", Avatar);
}

void PlayersLeaderboard::Describe(Fields& field) {
    field("player_rank_data", Players);
    field("username", PlayerUsername);
    field("position", PlayerPosition);
    field("score", PlayerScore);
    field("player_id", PlayerId);
    field("league", League);
    field("leaderboard_score", LeaderboardScore);
}

void TeamsLeaderboard::Leaderboard::Describe(Fields& field) {
    field("team_id", Id);
    field("rank", Rank);
    field("score", Score);
    field("name", Name);
    field("avatar", Avatar);
}

void TeamsLeaderboard::Describe(Fields& field) {
    field("team_rank_data", Teams);
    field("name", TeamName);
    field("position", TeamRank);
    field("score", TeamScore);
}

void RankingInfo::Describe(Fields& field) {
    field("player", PlayerLeaderboard);
    field("team", TeamLeaderboard);
}
