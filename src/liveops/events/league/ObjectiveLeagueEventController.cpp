#include "liveops/events/league/ObjectiveLeagueEventController.h"

#include <algorithm>
#include <array>
#include <fmt/format.h>

#include "foundation/base/KeyValueStore.h"
#include "foundation/base/TimeScheduler.h"
#include "liveops/events/common/SendOnce.h"
#include "liveops/events/league/ObjectiveLeagueAnalytics.h"
#include "server/ITimeManager.h"
#include "ui/rewards/RewardGiving.h"

namespace ObjectiveLeague {

namespace {

constexpr std::array ResendDelays = {1.f, 2.f, 4.f, 8.f, 16.f, 32.f};  // seconds

std::int64_t Now() { return ServerTime().GetCurrentServerUnixTime(); }

void Append(RewardList& all, RewardList more) { std::ranges::move(more, std::back_inserter(all)); }

}  // namespace

ObjectiveLeagueEventController::ObjectiveLeagueEventController(const ObjectiveLeagueEventMetaData& data) : data(data) {
    if (!data.groupRewards.empty() && data.groupRewards.back().score <= 0)
        throw std::invalid_argument("field 'groupRewards' ends with a reward whose 'score' is not above 0");
    const bool hasPrizes = !data.rewardsTable.rankRewards.empty() || !data.groupRewards.empty();
    if (data.HasEnded() && !hasPrizes)
        throw std::invalid_argument("it has ended, but fields 'rewardsTable' and 'groupRewards' contain no prizes");
    if (!data.HasEnded())
        SendOnce(stored.isActivationSentKey, AnalyticsData_ObjectiveLeague(stored.name + ":Activation"));
    SendScore();
}

// With too few points to join, nothing is left once the time is over, unless he may have joined on another phone.
Standing ObjectiveLeagueEventController::StandingOf(const ObjectiveLeagueEventMetaData& data) {
    const ObjectiveLeagueProfiler stored(data);
    if (stored.isClosed.Get()) return Standing::Done;
    const bool canJoin = stored.isStarted.Get() && stored.score.Get() >= data.joinScore;
    const bool mayHaveJoined = data.HasEnded() && stored.MayHaveJoined(true);
    return stored.isJoined.Get() || canJoin || mayHaveJoined ? Standing::Owed : Standing::Playing;
}

std::string ObjectiveLeagueEventController::Look(std::string_view name) const {
    return fmt::format("{}/{}", data.Look().folder, name);
}

void ObjectiveLeagueEventController::Report(std::string_view what) const {
    AnalyticsManager::SendEvent(AnalyticsData_ObjectiveLeague(fmt::format("{}:{}", stored.name, what)));
}

// --- Time

bool ObjectiveLeagueEventController::IsFinished() const { return data.IsOver(); }

TimeSpan ObjectiveLeagueEventController::GetRemainedTime() const { return data.GetRemainedTime(); }

TimeSpan ObjectiveLeagueEventController::GetCalculatingRemainedTime() const {
    const std::int64_t passed = Now() - data.endTime;
    return passed < 0 ? TimeSpan() : std::chrono::seconds(std::max<std::int64_t>(data.calculatingTime - passed, 0));
}

// --- Points

void ObjectiveLeagueEventController::StartEvent() {
    if (stored.isStarted.Get()) return;
    stored.isStarted.Set(true);
    Report("Start");
}

// The final board lacks points that reached the server too late.
int ObjectiveLeagueEventController::Score() const {
    if (isBoardFinal) return board.PlayerScore;
    return stored.isJoined.Get() ? score.Total() : stored.score.Get();
}

void ObjectiveLeagueEventController::OnLevelStarted() {
    isLevelCounted = IsRunning();
    credited.reset();
}

void ObjectiveLeagueEventController::OnWon() {
    if (!std::exchange(isLevelCounted, false) || data.IsSurelyOver()) return;
    credited = count->Get();
    ChangeScore(*credited);
}

void ObjectiveLeagueEventController::ChangeScore(int change) {
    if (data.IsSurelyOver() || !IsRunning()) return;
    stored.score.Set(stored.score.Get() + change);
    Report(fmt::format("Collect:{}", change));
    SendScore();
}

void ObjectiveLeagueEventController::SendScore() {
    resends = 0;
    TrySendingScore();
}

// Asks the server whether the player has joined on another phone. If so, he goes on with the points that he has there.
// While the server counts, there is no board to ask for. If the board cannot tell yet, this asks again after the next
// start, and after the end.
void ObjectiveLeagueEventController::AskForPlace() {
    const bool isOver = IsFinished();
    const bool isCounting = data.HasEnded() ? GetCalculatingRemainedTime() > TimeSpan() : isOver;
    if (isCounting || std::exchange(askedAfterEnd, isOver) == isOver) return;
    const auto onLoaded = [this, isOver](ServerRequestingResult result) {
        const bool isAnswered = result == ServerRequestingResult::Success;
        const bool isTold = score.KnowsOtherPhones(result);
        // May ask again: after a failure, or for another player whose game is restored on this phone.
        if (isTold || !isAnswered) askedAfterEnd.reset();
        RetryIfOffline(result);
        if (!isTold) return;
        const bool hasJoined = isAnswered && score.Players().PlayerScore > 0;
        KeyValues().Together([&] {
            stored.isPlaceKnown.When(isOver).Set(true);
            if (hasJoined)
                for (const PersistentBool* step : {&stored.isScenarioPlayed, &stored.isStarted, &stored.isJoined})
                    step->Set(true);
        });
        if (hasJoined && isOver) Events().Propagate(LiveOpsAnsweredEvent(), this);  // so the menu leads to it
    };
    score.Load({*this, onLoaded});
}

void ObjectiveLeagueEventController::TrySendingScore() {
    ServiceLocator::Find<TimeScheduler>().UnSchedule({*this, &League::TrySendingScore});
    if (stored.MayHaveJoined(IsFinished())) AskForPlace();
    if (IsRunning() && stored.isJoined.Get() && !IsFinished()) score.Send({*this, &League::OnScoreSent});
}

void ObjectiveLeagueEventController::OnScoreSent(ServerRequestingResult result) {
    RetryIfOffline(result);
    // A negative score is how the server says that the player is out of the league.
    if (const auto& ranking = score.Ranking(); ranking && ranking->PlayerLeaderboard.Score < 0) {
        stored.isClosed.Set(true);
        Events().Propagate(LiveOpsAnsweredEvent(), this);  // so that its button leaves an open menu
    }
}

void ObjectiveLeagueEventController::RetryIfOffline(ServerRequestingResult result) {
    if (result != ServerRequestingResult::InternetNotConnected || resends >= ResendDelays.size()) return;
    const Delegate<> again(*this, &League::TrySendingScore);
    TimeScheduler& scheduler = ServiceLocator::Find<TimeScheduler>();
    scheduler.UnSchedule(again);
    scheduler.Schedule(ResendDelays[resends++], again);
}

bool ObjectiveLeagueEventController::CanJoin() const {
    return IsRunning() && !stored.isJoined.Get() && stored.score.Get() >= data.joinScore;
}

float ObjectiveLeagueEventController::JoinProgress() const {
    return data.joinScore <= 0 ? 1 : std::clamp(float(stored.score.Get()) / float(data.joinScore), 0.f, 1.f);
}

void ObjectiveLeagueEventController::Join(Delegate<> onShown) {
    if (!CanJoin()) return;
    RewardList reward;
    if (!data.joinReward.reward.empty()) reward.push_back(data.joinReward.GetReward());
    const ResourcePlace from({stored.name, "Join"});
    Rewards::Give(reward, {stored.isJoined.To(true), stored.isClosed.To(data.IsSurelyOver())}, onShown);
    Report("Join");
    SendScore();
}

// --- The board

// While a league runs, nobody is on its final board, and for the player that would mean that the league is over. So the
// final board is only loaded if the time is sure: a device's clock may run ahead.
void ObjectiveLeagueEventController::LoadLeaderboard(Delegate<ServerRequestingResult> onDone) {
    ITimeManager& clock = ServerTime();
    const bool hasCounted = IsFinished() && GetCalculatingRemainedTime() <= TimeSpan();
    if (!hasCounted || clock.IsTimeSyncedWithServer() || madeUpBoard) return LoadBoard(std::move(onDone));
    const auto goOn = [this, &clock, onDone] {
        const bool isTimeKnown = clock.IsTimeSyncedWithServer() || data.HasEnded();
        isTimeKnown ? LoadBoard(onDone) : onDone(ServerRequestingResult::InternetNotConnected);
    };
    clock.TrySyncTimeWithServer({*this, goOn});
}

void ObjectiveLeagueEventController::LoadBoard(Delegate<ServerRequestingResult> onDone) {
    const bool isFinal = IsFinished();
    if (isFinal) SendOnce(stored.isFinishedSentKey, AnalyticsData_ObjectiveLeague(stored.name + ":Finished"));
    if (GetCalculatingRemainedTime() > TimeSpan()) {
        board = {};
        return onDone(ServerRequestingResult::Success);
    }
    const auto onLoaded = [this, isFinal, onDone](ServerRequestingResult result) {
        // A player with a place also has a league, and without it no place is worth anything. So a board without it is
        // incomplete.
        const bool lacksLeague = score.Players().PlayerPosition > 0 && score.Players().League == PlayerLeague();
        const bool isIncomplete = lacksLeague || score.IsFinalBoardAwaited();
        if (isFinal && isIncomplete && result == ServerRequestingResult::Success)
            result = ServerRequestingResult::ServerFailure;
        if (result == ServerRequestingResult::Success) OnLeaderboardLoaded(isFinal);
        if (score.IsGone(result) && !isBoardFinal) stored.isClosed.Set(true);
        onDone(result);
    };
    score.Load({*this, onLoaded});
}

// A player who has just joined is on no board until the server counts again. He is out of the league if he is missing
// on the final board, or on a running one after an earlier board has shown him. An empty board says nothing while the
// league runs. Neither does one that was asked for before the end and came after it.
void ObjectiveLeagueEventController::OnLeaderboardLoaded(bool isFinal) {
    if (isFinal != IsFinished()) return;
    board = score.Players();
    // The clock may have been wrong then, so nobody is out of a league before the server has ended it.
    isBoardFinal = isFinal && (board.PlayerPosition > 0 || data.HasEnded());
    if (board.PlayerPosition > 0 && !stored.isOnBoard.Get()) stored.isOnBoard.Set(true);
    const bool isConclusive = isFinal ? isBoardFinal : stored.isOnBoard.Get() && !board.Players.empty();
    if (board.PlayerPosition < 0 && isConclusive) stored.isClosed.Set(true);
}

void ObjectiveLeagueEventController::LoadLobby(Delegate<> onLoaded) {
    const auto show = [this, onLoaded] {
        if (IsRunning()) onLoaded();
    };
    lobbyLoading.Begin({*this, show});
}

BoardPlaces ObjectiveLeagueEventController::Places() const {
    const bool isCounted = board.PlayerPosition != 0;
    return BoardPlaces(board, isCounted && !isBoardFinal ? score.Ranking() : std::nullopt);
}

RewardList ObjectiveLeagueEventController::PrizeOf(int rank) const {
    const Ptr<const ObjectiveLeagueRewardBox> box = data.rewardsTable.GetReward(rank, board.League);
    return box ? box->GetRewards() : RewardList();
}

LeagueChange ObjectiveLeagueEventController::GetLeagueChangeAtRank(int rank) const {
    return data.leagueChangesTable.GetChange(rank, board.League);
}

// --- The end

void ObjectiveLeagueEventController::ClaimEventReward(Delegate<> onShown) {
    if (!CanClaimEventReward()) return;
    const int claimed = stored.currentGroupReward.Get(), reached = ReachedGroupRewards();
    RewardList rewards;
    for (int i = claimed; i < reached; ++i) Append(rewards, data.groupRewards[i].reward.GetRewards());
    const bool hasBox = HasEventReward();
    Append(rewards, PrizeOf(board.PlayerPosition));
    const ResourcePlace from({stored.name, "Box"});
    Rewards::Give(rewards,
                  {stored.currentGroupReward.To(reached), stored.isRewardClaimed.To(hasBox), stored.isClosed.To(true)},
                  onShown, {.delayBeforeClosing = 1});
    for (int i = claimed; i < reached; ++i) Report(fmt::format("GroupRewardClaimed:{}", i));
    if (hasBox) Report(fmt::format("Claimed:{},{}", board.PlayerPosition, NameOf(board.League)));
    Report("Closed");
}

// --- What everybody on the board reaches together

Ptr<const GroupReward> ObjectiveLeagueEventController::CurrentGroupReward() const {
    const std::size_t current = stored.currentGroupReward.Get();
    return current < data.groupRewards.size() ? &data.groupRewards[current] : nullptr;
}

int ObjectiveLeagueEventController::ReachedGroupRewards() const {
    std::size_t reached = std::max(stored.currentGroupReward.Get(), 0);
    while (reached < data.groupRewards.size() && data.groupRewards[reached].score <= board.LeaderboardScore) ++reached;
    return int(reached);
}

bool ObjectiveLeagueEventController::CanClaimGroupReward() const {
    return IsRunning() && stored.currentGroupReward.Get() < ReachedGroupRewards();
}

void ObjectiveLeagueEventController::ClaimGroupReward(Delegate<> onShown) {
    if (!CanClaimGroupReward()) return;
    const int current = stored.currentGroupReward.Get();
    const ResourcePlace from({stored.name, "GroupReward"});
    Rewards::Give(CurrentGroupReward()->reward.GetRewards(), {stored.currentGroupReward.To(current + 1)}, onShown);
    Report(fmt::format("GroupRewardClaimed:{}", current));
}

void ObjectiveLeagueEventController::Debug_Reset() {
    stored.Reset();
    score.Debug_Reset();
}

}  // namespace ObjectiveLeague
