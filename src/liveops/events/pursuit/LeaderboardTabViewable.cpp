#include "liveops/events/pursuit/LeaderboardTabViewable.h"

#include "analytics/ResourcePlace.h"
#include "foundation/base/TimeScheduler.h"
#include "server/ITimeManager.h"
#include "ui/rewards/RewardGiving.h"

namespace MissionPursuit {

// If the server has extended the time of play, a player who had won nothing may still win.
LeaderboardTabViewable::LeaderboardTabViewable(LobbyViewable& lobby) : lobby(lobby) {
    const LeaderboardRecord known = lobby.stored.leaderboard.Get();
    if (known.isCompleted && !known.isClaimed && !lobby.IsMainFinished()) lobby.stored.leaderboard.Set({});
    SendSoon();
}

// Sends a moment later, because badges are given within a write, and often several times in a row.
void LeaderboardTabViewable::SendSoon() {
    if (std::exchange(isSendScheduled, true)) return;
    const auto send = [this] {
        isSendScheduled = false;
        const bool mayHaveOtherBadges = !lobby.stored.HasBadges() && !PlaceKnownNow().Get();
        if (mayHaveOtherBadges && !lobby.data.leaderboard.sections.empty())
            AskForPlace();
        else
            score.Send();
    };
    ServiceLocator::Find<TimeScheduler>().Schedule(0.5f, {*this, send});
}

PlaceKnown LeaderboardTabViewable::PlaceKnownNow() const {
    return lobby.stored.isPlaceKnown.When(lobby.data.HasEnded());
}

// Badges that were earned on another phone bring a prize, too, so the server is asked for them.
void LeaderboardTabViewable::AskForPlace() {
    const auto note = [this, isKnown = PlaceKnownNow()](ServerRequestingResult result) {
        if (score.KnowsOtherPhones(result)) isKnown.Set(true);
        if (lobby.stored.HasBadges() && lobby.data.HasEnded())
            Events().Propagate(LiveOpsAnsweredEvent(), this);  // the menu gets a button
    };
    score.Load({*this, note});
}

// A device's clock that runs ahead must not unlock the prize. If only that clock says that play is over, the server is
// asked for the time first.
void LeaderboardTabViewable::Load(Delegate<ServerRequestingResult> onDone) {
    if (!lobby.IsMainFinished() || IsPlaySurelyOver()) return LoadBoard(onDone);
    ServerTime().TrySyncTimeWithServer({*this, [this, onDone] { LoadBoard(onDone); }});
}

bool LeaderboardTabViewable::IsPlaySurelyOver() const {
    return madeUpBoard ? lobby.IsMainFinished() : lobby.IsMainSurelyFinished();
}

void LeaderboardTabViewable::LoadBoard(const Delegate<ServerRequestingResult>& onDone) {
    const auto onLoaded = [this, onDone, wasPlayOver = IsPlaySurelyOver()](ServerRequestingResult result) {
        OnLoaded(result, wasPlayOver);
        onDone(result);
    };
    score.Load({*this, onLoaded});
}

// If there is nothing to claim, this is stored as well, so that the event can end. But until the final board is made, a
// player who has just restored his game may still be missing from the board.
void LeaderboardTabViewable::OnLoaded(ServerRequestingResult result, bool wasPlayOver) {
    if (result != ServerRequestingResult::Success) return;
    isRankFinal = wasPlayOver && HasCountedAll();
    if (isRankFinal && !CanClaim() && score.KnowsOtherPhones(result))
        lobby.stored.leaderboard.Set({.isClaimed = IsClaimed(), .isCompleted = true});
    Changed.Raise();
}

// The board lags behind the total that the server tells. The final board, which the server makes after the end, does
// not; it is empty until it is made. A board that was asked for just before the end may come after it.
bool LeaderboardTabViewable::HasCountedAll() const {
    if (lobby.data.stage == EventLifeTimeStage::Terminated) return true;
    if (score.Players().Players.empty()) return false;
    if (lobby.data.IsOver()) return score.AreBoardsFinal();
    return !score.Ranking() || score.Players().PlayerScore >= score.Ranking()->PlayerLeaderboard.Score;
}

int LeaderboardTabViewable::OwnRank() const {
    const std::optional<BoardPlace> mine = Places().mine;
    return mine ? mine->rank : 0;
}

Ptr<const LeaderboardTabMetaData::Section> LeaderboardTabViewable::SectionOf(int rank) const {
    return lobby.data.leaderboard.GetSection(rank);
}

RewardList LeaderboardTabViewable::PrizeOf(int rank) const {
    const auto section = SectionOf(rank);
    return section ? section->reward.GetRewards() : RewardList();
}

bool LeaderboardTabViewable::CanClaim() const { return isRankFinal && !IsClaimed() && !PrizeOf(OwnRank()).empty(); }

void LeaderboardTabViewable::Claim() {
    if (!CanClaim()) return;
    const ResourcePlace from({"MissionPursuit"});
    Rewards::Give(PrizeOf(OwnRank()), {lobby.stored.leaderboard.To({.isClaimed = true, .isCompleted = true})});
    Changed.Raise();
}

}  // namespace MissionPursuit
