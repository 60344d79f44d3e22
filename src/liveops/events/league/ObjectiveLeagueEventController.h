#pragma once

#include "foundation/base/SequentialSortedTaskChain.h"
#include "liveops/core/LiveEvent.h"
#include "liveops/events/common/BoardPlaces.h"
#include "liveops/events/common/EventScore.h"
#include "liveops/events/common/LevelFate.h"
#include "liveops/events/common/LobbyLoading.h"
#include "liveops/events/common/MadeUpBoard.h"
#include "liveops/events/league/LeagueCount.h"
#include "liveops/events/league/LeagueLevelView.h"
#include "liveops/events/league/LeagueMenu.h"
#include "liveops/events/league/ObjectiveLeagueProfiler.h"

namespace ObjectiveLeague {

// A league event. Won levels bring points for whatever its look counts. With enough points, the player joins a board
// with some other players. After the end, his place decides which box of rewards he gets, and whether he goes up or
// down for the next event: his PlayerLeague is one of five, from wood to diamond.
//
//     not started -> StartEvent -> collecting -> Join -> on the board -> (the end) -> the server counts
//         -> ClaimEventReward -> closed
class ObjectiveLeagueEventController : public Living {
    using League = ObjectiveLeagueEventController;

  public:
    explicit ObjectiveLeagueEventController(const ObjectiveLeagueEventMetaData& data);
    static Standing StandingOf(const ObjectiveLeagueEventMetaData& data);

    const ObjectiveLeagueEventMetaData& Data() const { return data; }
    const ObjectiveLeagueProfiler& Stored() const { return stored; }
    LeagueCount& Count() const { return *count; }   // of the running level
    std::string Look(std::string_view name) const;  // the path of a template in the league's look
    LeagueMenu& Menu() { return menu; }

    // --- Time, by the server's clock

    bool IsFinished() const;                      // its time is over
    TimeSpan GetRemainedTime() const;             // to play
    TimeSpan GetCalculatingRemainedTime() const;  // after the end; 0 before

    // --- Points

    // The player has started, and the league is not closed for him. This may still hold after its time is over.
    bool IsRunning() const { return stored.isStarted.Get() && !stored.isClosed.Get(); }
    void StartEvent();  // from then on won levels count
    int Score() const;
    void ChangeScore(int change);  // by the points of a won level
    bool IsCounting() const { return isLevelCounted && IsRunning() && !data.IsSurelyOver(); }  // in the running level
    // What the last won level brought, for the win popup; none if the league did not count it.
    std::optional<int> Credited() const { return credited; }

    bool CanJoin() const;
    float JoinProgress() const;  // from 0 to 1
    // The player gets a reward for joining. `onShown` is called once he has seen it. After the end there is no board to
    // join any more, so the league is over for him.
    void Join(Delegate<> onShown);

    // --- The board

    // If the league turns out to be over for the player, IsRunning() is false afterwards. While the server counts, the
    // board is empty, and no request is sent. Each call is answered once.
    void LoadLeaderboard(Delegate<ServerRequestingResult> onDone);
    // The same for a player who opens the lobby: he has to wait, is told about a failure, and may try again. `onLoaded`
    // is only called if the league goes on, or has something to hand over.
    void LoadLobby(Delegate<> onLoaded);

    const PlayersLeaderboard& Leaderboard() const { return board; }  // as loaded last
    BoardPlaces Places() const;
    RewardList PrizeOf(int rank) const;  // in the player's league; most places get nothing
    LeagueChange GetLeagueChangeAtRank(int rank) const;

    // --- The end

    // Whether the final board is loaded. Only then is it known what the player's place is worth, perhaps nothing.
    bool CanClaimEventReward() const { return IsRunning() && isBoardFinal; }
    bool HasEventReward() const { return !PrizeOf(board.PlayerPosition).empty(); }
    // Hands over the player's box, and the group rewards that he has not taken yet, and closes the league. `onShown` is
    // called at once if there is nothing to show.
    void ClaimEventReward(Delegate<> onShown);

    // --- What everybody on the board reaches together

    Ptr<const GroupReward> CurrentGroupReward() const;  // the next one to claim; none after the last
    bool CanClaimGroupReward() const;
    void ClaimGroupReward(Delegate<> onShown);

    // For developers
    void Debug_Reset();
    std::unique_ptr<MadeUpBoard> madeUpBoard;  // in place of the server's

  private:
    void OnLevelStarted();
    void OnWon();
    int ScoreForBoard() const { return stored.isJoined.Get() ? stored.score.Get() : 0; }
    void SendScore();  // and asks for his place; tries again after a while if there is no connection
    void TrySendingScore();
    void RetryIfOffline(ServerRequestingResult result);
    void AskForPlace();
    void OnScoreSent(ServerRequestingResult result);
    void LoadBoard(Delegate<ServerRequestingResult> onDone);  // once the time is sure
    void OnLeaderboardLoaded(bool isFinal);
    int ReachedGroupRewards() const;  // including those that were claimed
    void Report(std::string_view what) const;

    const ObjectiveLeagueEventMetaData& data;
    const ObjectiveLeagueProfiler stored{data};
    const std::unique_ptr<LeagueCount> count = data.Look().makeCount();
    EventScore score{
        data, Rivals::Players, stored.syncedScoreKey, {*this, &League::ScoreForBoard}, {*this, &League::SendScore}};
    std::size_t resends = 0;
    // Whether the server was last asked about other phones after the end; none if it may be asked in any case.
    std::optional<bool> askedAfterEnd;

    PlayersLeaderboard board;
    bool isBoardFinal = false;
    LobbyLoading lobbyLoading{{*this, &League::LoadLeaderboard}};

    bool isLevelCounted = false;
    std::optional<int> credited;
    Hears<LevelStartedEvent> levelStarted{*this, &League::OnLevelStarted};
    LevelFate level{{.won = {*this, &League::OnWon}}};
    Hears<MainMenuInFrontEvent> menuInFront{*this, &League::SendScore};
    LeagueLevelView levelView{*this};
    LeagueMenu menu{*this};
};

}  // namespace ObjectiveLeague
