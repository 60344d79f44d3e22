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

// A league: won levels bring points for what its look counts. Who has enough of them joins a board of some players, and
// after the end the last places decide on a box of rewards and on the league that he plays in next time.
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

    bool IsFinished() const;
    TimeSpan GetRemainedTime() const;             // to play
    TimeSpan GetCalculatingRemainedTime() const;  // after the end; 0 before

    // --- Points

    bool IsRunning() const { return stored.isStarted.Get() && !stored.isClosed.Get(); }  // for the player
    void StartEvent();  // from then on won levels count
    int Score() const;
    void ChangeScore(int change);                                                              // a won level's
    bool IsCounting() const { return isLevelCounted && IsRunning() && !data.IsSurelyOver(); }  // in the running level
    // By the level that was won last, for the win popup; none when the league did not count it.
    std::optional<int> Credited() const { return credited; }

    bool CanJoin() const;
    float JoinProgress() const;  // from 0 to 1
    // For a reward; called once the player has seen it. After the end there is no board any more, and the league is
    // over.
    void Join(Delegate<> onShown);

    // --- The board

    // Once the league turns out to be over for the player, IsRunning() says so. While the server counts, the board is
    // empty and nobody is asked. Each call ends in one answer.
    void LoadLeaderboard(Delegate<ServerRequestingResult> onDone);
    // The same for who wants to see it: he waits, is told of a failure, and may try again. Only a league that goes on,
    // or has something to hand over, is worth showing.
    void LoadLobby(Delegate<> onLoaded);

    const PlayersLeaderboard& Leaderboard() const { return board; }  // as loaded last
    BoardPlaces Places() const;
    RewardList PrizeOf(int rank) const;  // in the player's league; nothing for most
    LeagueChange GetLeagueChangeAtRank(int rank) const;

    // --- The end

    // The final board is loaded. What it is worth is known from then on, perhaps nothing.
    bool CanClaimEventReward() const { return IsRunning() && isBoardFinal; }
    bool HasEventReward() const { return !PrizeOf(board.PlayerPosition).empty(); }
    // Hands over the box, and what the group has reached and the player not taken yet, and closes the league. Called at
    // once when there is nothing.
    void ClaimEventReward(Delegate<> onShown);

    // --- What all on the board reach together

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
    void AskForPlace();
    void SendScore();  // and again after a while, when there is no connection
    void TrySendingScore();
    void OnScoreSent(ServerRequestingResult result);
    void LoadBoard(Delegate<ServerRequestingResult> onDone);
    void OnLeaderboardLoaded(bool isFinal);
    int ReachedGroupRewards() const;  // in all, also those that were claimed
    void Tell(std::string_view what) const;

    const ObjectiveLeagueEventMetaData& data;
    const ObjectiveLeagueProfiler stored{data};
    const std::unique_ptr<LeagueCount> count = data.Look().makeCount();
    EventScore score{data, Rivals::Players, stored.syncedScoreKey, {*this, &League::ScoreForBoard}};
    std::size_t resends = 0;
    std::optional<bool> askedAfterEnd;  // for a place from another phone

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
