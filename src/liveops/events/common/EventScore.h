#pragma once

#include <optional>
#include <vector>

#include "foundation/base/PersistentTypes.h"
#include "kit/Question.h"
#include "kit/Signal.h"
#include "liveops/core/Leaderboards.h"

// Who is ranked by an event. With teams there is a board of their players, too.
enum class Rivals { Players, Teams };

// What the player has earned in an event, and its boards on the server, which adds what it is sent. Each point is added
// once, whatever answers are lost and whenever the game ends; on a restored phone they add to what the server has.
//
//     EventScore score{data, Rivals::Players, key + "_Synced_Score", {*this, &Archery::EarnedBadges}};
//
//     score.Send();                              // after a win, and whenever the menu opens
//     score.Load({*this, &Archery::OpenLobby});  // the same, and then the boards
//
// As a score of 0, too, gives a place, only the boards are asked for until something was earned. Once the event is over
// the server may refuse points, and the final boards are loaded all the same. Points that could not be sent are sent
// again when the phone wakes up and has its network.
class EventScore : public Living {
  public:
    // `earned` counts all that was earned on this phone, and never falls.
    EventScore(const BrisquelEventMetaData& event, Rivals rivals, std::string_view key, Question<int> earned);

    // One request follows the other; each call ends in one answer.
    void Send(Delegate<ServerRequestingResult> onDone = {}) { Take({false, std::move(onDone)}); }
    void Load(Delegate<ServerRequestingResult> onDone = {}) { Take({true, std::move(onDone)}); }

    int Total() const;  // with what the server is still to hear of; boards lag behind it
    // The player has a place on the last board, which the server has yet to make. Until then nobody stands on it.
    bool IsLastBoardAwaited() const { return total.Get() > 0 && !IsLastBoardMade(); }
    // One day the server has the boards no more, and refuses to tell of them.
    bool IsGone(ServerRequestingResult result) const {
        return result == ServerRequestingResult::Refusal && event.stage == EventLifeTimeStage::Terminated;
    }
    // Whether what came of Load tells of all that was earned on other phones. Boards that still change lag behind, and
    // may lack whoever has just restored his game; where they are gone there is nothing to tell.
    bool IsAllTold(ServerRequestingResult result) const;
    // As loaded last in this run.
    const PlayersLeaderboard& Players() const { return players; }
    const TeamsLeaderboard& Teams() const { return teams; }
    const std::optional<RankingInfo>& Ranking() const { return ranking; }  // as the server last counted

    // For developers: as if nothing had been earned yet. What the server has, it keeps.
    void Debug_Reset();
    // For an event that they have ended, and the server has not.
    void Debug_StayWithCurrentBoards() { hasFinalBoards = false; }

  private:
    struct Call {
        bool isForBoards;
        Delegate<ServerRequestingResult> onDone;
    };
    void Take(Call call);
    bool AreBoardsWanted() const;
    void Begin();
    void GoOn();
    void Add(int points);
    void OnAdded(int points, const RankingInfo& now);
    void OnNotAdded(ServerRequestingResult result);
    void TryAgain();
    void LoadBoards();
    void End(ServerRequestingResult result);

    int Lacking() const;
    bool IsOver() const;
    bool IsLastBoardMade() const;

    const BrisquelEventMetaData& event;
    const Rivals rivals;
    const Question<int> earned;
    PlayerEventBoard playerBoard{event};
    TeamEventBoard teamBoard{event};

    // Of what was earned, so much is in the total; and so much is on its way, or was when an answer was lost.
    const PersistentInt counted;
    const PersistentInt total;
    const PersistentInt underWay;
    bool isTotalSure = false;  // nothing was lost since the server told it
    bool hasFailed = false;    // to add points
    bool hasFinalBoards = true;

    std::vector<Call> waiting;
    std::vector<Call> served;  // by the requests that run
    PlayersLeaderboard players;
    TeamsLeaderboard teams;
    bool areBoardsLast = false;
    std::optional<RankingInfo> ranking;
    Connection timeChanged;
};
