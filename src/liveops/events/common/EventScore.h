#pragma once

#include <optional>
#include <vector>

#include "foundation/base/PersistentTypes.h"
#include "kit/Question.h"
#include "kit/Signal.h"
#include "liveops/core/Leaderboards.h"

// Who competes in an event. If teams do, there is also a board of players.
enum class Rivals { Players, Teams };

// What the player has earned in an event, and the event's boards on the server. The server adds up the points that it
// is sent. Each point is added exactly once, even if answers are lost or the game is closed in between. On a phone on
// which a game was restored, new points are added to what the server already has.
//
//     EventScore score{data, Rivals::Players, key + "_Synced_Score", {*this, &Archery::EarnedBadges},
//                      {*this, &Archery::SendBadges}};
//
//     score.Send();                              // after a win, and whenever the menu opens
//     score.Load({*this, &Archery::OpenLobby});  // the same, and then the boards
//
// Even a score of 0 gets a rank, so only the boards are fetched until the player has earned something. Once the event
// is over, the server may refuse points, but the final boards are loaded all the same.
class EventScore : public Living {
  public:
    // `earned` returns all that was earned on this phone. It must never decrease. `again` is called when the phone
    // wakes up, and once it is online. It repeats what may have failed before that.
    EventScore(const BrisquelEventMetaData& event, Rivals rivals, std::string_view key, Question<int> earned,
               Delegate<> again);

    // Requests are sent one after another. Each call is answered once.
    void Send(Delegate<ServerRequestingResult> onDone = {}) { Enqueue({false, std::move(onDone)}); }
    void Load(Delegate<ServerRequestingResult> onDone = {}) { Enqueue({true, std::move(onDone)}); }

    int Total() const;  // including points that the server has not heard of yet; boards lag behind
    // The player will be on the final board, but the server has not made it yet. Until then the final board is empty.
    bool IsFinalBoardAwaited() const { return total.Get() > 0 && !IsFinalBoardMade(); }
    // Some time after the end the server no longer has the boards, and refuses requests for them.
    bool IsGone(ServerRequestingResult result) const {
        return result == ServerRequestingResult::Refusal && event.stage == EventLifeTimeStage::Terminated;
    }
    // Whether this result of Load() means that we know all that the player has earned on other phones. Boards that
    // still change lag behind, and may not list a player who has just restored his game. If the boards are gone, there
    // is nothing more to learn.
    bool KnowsOtherPhones(ServerRequestingResult result) const;
    bool AreBoardsFinal() const { return areBoardsFinal; }  // those loaded last were asked for after the end
    // As loaded last since the game was started.
    const PlayersLeaderboard& Players() const { return players; }
    const TeamsLeaderboard& Teams() const { return teams; }
    const std::optional<RankingInfo>& Ranking() const { return ranking; }  // where he stood when points were last added

    // For developers, who reset what was earned at the same time. The server keeps its total.
    void Debug_Reset();
    // For developers who have ended an event that still runs on the server, and so has no final boards.
    void Debug_StayWithCurrentBoards() { hasFinalBoards = false; }

  private:
    struct Call {
        bool isForBoards;
        Delegate<ServerRequestingResult> onDone;
    };
    void Enqueue(Call call);
    bool AreBoardsWanted() const;
    void ServeWaiting();
    void SendNext();
    void Add(int points);
    void OnAdded(int points, const RankingInfo& now);
    void OnNotAdded(ServerRequestingResult result);
    void LoadBoards();
    void Answer(ServerRequestingResult result);

    int Uncounted() const;
    bool IsFinalBoardMade() const;

    const BrisquelEventMetaData& event;
    const Rivals rivals;
    const Question<int> earned;
    PlayerEventBoard playerBoard{event};
    TeamEventBoard teamBoard{event};

    // `counted` is how much of what was earned is in the server's total. `underWay` is how much was sent, but not
    // confirmed yet. It is stored, since the answer may be lost.
    const PersistentInt counted;
    const PersistentInt total;
    const PersistentInt underWay;
    bool isTotalSure = false;  // `total` is certainly what the server has
    bool hasFinalBoards = true;

    std::vector<Call> waiting;
    std::vector<Call> served;  // answered once the running requests are done
    PlayersLeaderboard players;
    TeamsLeaderboard teams;
    bool areBoardsFinal = false;
    std::optional<RankingInfo> ranking;
    Connection timeChanged;
};
