#include "liveops/events/common/EventScore.h"

#include <algorithm>
#include <fmt/format.h>
#include <limits>
#include <utility>

#include "foundation/base/KeyValueStore.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "runtime/device/Device.h"
#include "server/ITimeManager.h"

// A phone that wakes up with the menu open asks the server for the time. If that succeeds, it is online again.
EventScore::EventScore(const BrisquelEventMetaData& event, Rivals rivals, std::string_view key, Question<int> earned,
                       Delegate<> again)
    : event(event),
      rivals(rivals),
      earned(std::move(earned)),
      counted(key),
      total(fmt::format("{}_Total", key)),
      underWay(fmt::format("{}_Under_Way", key)) {
    const auto wake = [this, again = std::move(again)] {
        isTotalSure = false;  // the player may have used another phone meanwhile
        again();
    };
    timeChanged = ServerTime().OnTimeSyncWithServerStateChanged.Connect({*this, wake});
}

int EventScore::Total() const { return total.Get() + Uncounted(); }

// The server's total has 32 bits, so only as many points are sent as fit into it.
int EventScore::Uncounted() const {
    const std::int64_t room = std::int64_t(std::numeric_limits<int>::max()) - total.Get();
    return static_cast<int>(std::clamp<std::int64_t>(std::int64_t(earned()) - counted.Get(), 0, room));
}

// Once the server has closed the event, no board will be made any more. The final board of the teams stays empty if no
// team is left, so the player's own prize waits for it no longer than a day. That day counts only by the server's time,
// because a device's clock may be ahead.
bool EventScore::IsFinalBoardMade() const {
    constexpr std::int64_t Day = 24 * 3600;
    if (event.stage == EventLifeTimeStage::Terminated) return true;
    const ITimeManager& time = ServerTime();
    const bool isLate = time.IsTimeSyncedWithServer() && time.GetCurrentServerUnixTime() >= event.endTime + Day;
    return !players.Players.empty() && (rivals == Rivals::Players || !teams.Teams.empty() || isLate);
}

bool EventScore::KnowsOtherPhones(ServerRequestingResult result) const {
    if (result != ServerRequestingResult::Success) return IsGone(result);
    if (areBoardsFinal) return IsFinalBoardMade();
    return players.PlayerScore > 0 || BrisquelLiveOpsManager::restoredGames.Get() == 0;
}

void EventScore::Enqueue(Call call) {
    waiting.push_back(std::move(call));
    if (served.empty()) ServeWaiting();
}

bool EventScore::AreBoardsWanted() const { return std::ranges::any_of(served, &Call::isForBoards); }

void EventScore::ServeWaiting() {
    served = std::exchange(waiting, {});
    if (AreBoardsWanted() && rivals == Rivals::Teams) isTotalSure = false;  // teammates may have earned more
    if (total.Get() > counted.Get()) isTotalSure = false;                   // another phone is in use, too
    // While the phone is offline, points must not be marked as sent: what another phone earns would be taken for them.
    if (!ServiceLocator::Find<Device>().IsOnline()) isTotalSure = false;
    SendNext();
}

// Sends the next request, or answers if there is none left. Adding 0 points is a way to ask for the true total, as the
// boards lag behind it.
void EventScore::SendNext() {
    const int uncounted = Uncounted();
    const bool isRankingWanted = AreBoardsWanted() && earned() > 0 && !event.IsOver();
    if (!isTotalSure && (uncounted > 0 || isRankingWanted)) return Add(0);
    if (uncounted > 0) {
        underWay.Set(uncounted);
        return Add(uncounted);
    }
    if (AreBoardsWanted()) return LoadBoards();
    Answer(ServerRequestingResult::Success);
}

void EventScore::Add(int points) {
    const Delegate<ServerRequestingResult> onFail(*this, &EventScore::OnNotAdded);
    if (rivals == Rivals::Teams)
        return teamBoard.UpdatePlayerScore(
            points, {*this, [this, points](const RankingInfo& now) { OnAdded(points, now); }}, onFail);
    const auto onAdded = [this, points](const PlayersLeaderboard::Leaderboard& now) { OnAdded(points, {now, {}}); };
    playerBoard.UpdatePlayerScore(points, {*this, onAdded}, onFail);
}

// The new total also shows whether earlier points have arrived whose answer was lost.
void EventScore::OnAdded(int points, const RankingInfo& now) {
    ranking = now;
    const int newTotal = now.PlayerLeaderboard.Score;
    const bool haveArrived = points > 0 || std::int64_t(newTotal) - total.Get() >= underWay.Get();
    KeyValues().Together([&] {
        if (haveArrived) counted.Set(counted.Get() + underWay.Get());
        underWay.Set(0);
        total.Set(newTotal);
    });
    isTotalSure = true;
    SendNext();
}

void EventScore::OnNotAdded(ServerRequestingResult result) {
    isTotalSure = false;
    if (AreBoardsWanted() && event.IsOver()) return LoadBoards();
    Answer(result);
}

void EventScore::LoadBoards() {
    const BoardTime time = event.IsOver() && hasFinalBoards ? BoardTime::Final : BoardTime::Current;
    const Delegate<ServerRequestingResult> onFail(*this, &EventScore::Answer);
    const auto takeTeams = [this](const TeamsLeaderboard& loaded) {
        teams = loaded;
        Answer(ServerRequestingResult::Success);
    };
    const auto takePlayers = [this, time, onFail, takeTeams](const PlayersLeaderboard& loaded) {
        players = loaded;
        areBoardsFinal = time == BoardTime::Final;
        // Points from another phone. If some are still under way, only a new total can tell whether they have arrived.
        if (underWay.Get() == 0 && loaded.PlayerScore > total.Get()) total.Set(loaded.PlayerScore);
        if (rivals == Rivals::Players) return Answer(ServerRequestingResult::Success);
        teamBoard.GetTeamLeaderboard(time, {*this, takeTeams}, onFail);
    };
    if (rivals == Rivals::Players)
        playerBoard.GetPlayerLeaderboard(time, {*this, takePlayers}, onFail);
    else
        teamBoard.GetPlayerLeaderboard(time, {*this, takePlayers}, onFail);
}

void EventScore::Answer(ServerRequestingResult result) {
    for (const Call& call : std::exchange(served, {})) call.onDone(result);
    if (served.empty() && !waiting.empty()) ServeWaiting();
}

void EventScore::Debug_Reset() {
    counted.Set(0);
    underWay.Set(0);
    isTotalSure = false;
}
