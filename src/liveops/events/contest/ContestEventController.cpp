#include "liveops/events/contest/ContestEventController.h"

#include <algorithm>
#include <fmt/format.h>

#include "clan/client/ClanController.h"
#include "economy/Counts.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/common/SendOnce.h"
#include "liveops/events/common/missions/OtherEvents.h"
#include "server/ITimeManager.h"
#include "ui/rewards/RewardGiving.h"

namespace Contest {

namespace {

constexpr std::chrono::minutes CalculatingTime(10);

std::int64_t Now() { return ServerTime().GetCurrentServerUnixTime(); }

// While the player is out of his team, the contest does not run, so it cannot hear that he is back.
bool IsBackInTeam(const ContestProfiler& stored) {
    return ServiceLocator::Has<Clan::ClanController>() && Clan::Clan().models.myTeam.id == stored.team.Get();
}

}  // namespace

ContestEventController::ContestEventController(const ContestEventMetaData& data)
    : data(data),
      levels(data.badgeEarningFormula, stored.key,
             {.credit = {*this, &Event::Credit}, .credited = {*this, &Event::OnCredited}},
             data.Rules().rewardsWinsInARow ? std::optional(stored.winsInARow) : std::nullopt) {
    data.Check();
    if (stored.isOutOfTeam.Get() && !data.IsOver()) stored.isOutOfTeam.Set(false);  // he is back
    if (data.Rules().rewardsWinsInARow) SendOnce(stored.isActivationSentKey, Fact("Archery:EventActivation"));
    if (CanEarnBadges() && !stored.isRanked.Get())
        AskForBadges();
    else
        SendBadges();
}

Standing ContestEventController::StandingOf(const ContestEventMetaData& data) {
    const ContestProfiler stored(data);
    if (stored.isFinished.Get()) return Standing::Done;
    if (stored.isOutOfTeam.Get() && !data.IsOver() && !IsBackInTeam(stored)) return Standing::NotYet;
    const bool mayHavePrize = data.HasEnded() && stored.MayHaveBadges(true);
    return stored.HasBadges() || mayHavePrize ? Standing::Owed : Standing::Playing;
}

std::string ContestEventController::Look(std::string_view name) const {
    return fmt::format("{}/{}", data.Rules().folder, name);
}

// --- Time

ContestEventController::Phase ContestEventController::GetPhase() const {
    if (data.HasEnded()) return Phase::Ended;
    return data.IsOver() ? Phase::Calculating : Phase::Running;
}

TimeSpan ContestEventController::GetRemainedTime() const { return data.GetRemainedTime(); }

TimeSpan ContestEventController::GetCalculatingRemainedTime() const {
    if (GetPhase() == Phase::Ended) return {};
    return std::max<TimeSpan>(std::chrono::seconds(data.endTime - Now()) + CalculatingTime, TimeSpan());
}

// --- Badges

int ContestEventController::Available() const { return CanEarnBadges() ? levels.Available() : 0; }
int ContestEventController::AtStake() const { return CanEarnBadges() ? levels.AtStake() : 0; }

// Called within the write that counts the win.
void ContestEventController::Credit(int badges) {
    if (!CanEarnBadges()) return;
    credited = badges;
    stored.earnedBadges.Set(AddClamped(stored.earnedBadges.Get(), badges));
}

void ContestEventController::OnCredited() {
    if (!credited) return;
    if (data.Rules().rewardsWinsInARow) {
        Events().Propagate(ArcheryBadgesEarnedEvent(*credited), this);
        AnalyticsManager::SendEvent(Fact(fmt::format("Archery:WinStreakCount:{}", stored.winsInARow.Get())));
    }
    SendBadges();
}

void ContestEventController::SendBadges() {
    if (GetPhase() != Phase::Calculating && !stored.isFinished.Get() &&
        stored.MayHaveBadges(GetPhase() == Phase::Ended))
        AskForBadges();
    else if (CanEarnBadges())
        score.Send({*this, &Event::OnAnswer});
}

// Asks the server whether the player has earned badges on other phones. It does so even after the end of the contest,
// as there may be a prize. If the boards cannot tell yet, it asks again after the next start, and after the end.
void ContestEventController::AskForBadges() {
    const Phase phase = GetPhase();
    if (std::exchange(askedIn, phase) == phase) return;
    const auto onLoaded = [this, phase](ServerRequestingResult result) {
        const bool isTold = score.KnowsOtherPhones(result);
        // May ask again: after a failure, or for another player whose game is restored on this phone.
        if (isTold || result != ServerRequestingResult::Success) askedIn.reset();
        OnAnswer(result);
        if (isTold) stored.isPlaceKnown.When(phase == Phase::Ended).Set(true);
        if (stored.HasBadges() && phase == Phase::Ended)
            Events().Propagate(LiveOpsAnsweredEvent(), this);  // so the menu leads to it
    };
    score.Load({*this, onLoaded});
}

void ContestEventController::OnAnswer(ServerRequestingResult) {
    const bool isRanked = score.Ranking() || score.Players().PlayerScore > 0;
    if (isRanked && !stored.isRanked.Get()) stored.isRanked.Set(true);
}

// --- The boards

void ContestEventController::LoadBoards(Delegate<ServerRequestingResult> onDone) {
    const Phase phase = GetPhase();
    if (phase == Phase::Calculating) return onDone(ServerRequestingResult::Success);
    const auto onLoaded = [this, phase, onDone](ServerRequestingResult result) {
        OnAnswer(result);
        const bool isFinalBoardMissing = phase == Phase::Ended && score.IsFinalBoardAwaited();
        if (result == ServerRequestingResult::Success) {
            areBoardsFinal = phase == Phase::Ended && !isFinalBoardMissing;
            if (isFinalBoardMissing) result = ServerRequestingResult::ServerFailure;
        }
        if (score.IsGone(result) && !areBoardsFinal) stored.isFinished.Set(true);  // without boards there are no prizes
        onDone(result);
    };
    score.Load({*this, onLoaded});
}

BoardPlaces ContestEventController::Players() const {
    const Phase phase = GetPhase();
    if (phase == Phase::Calculating) return {};
    return BoardPlaces(score.Players(), phase == Phase::Running ? score.Ranking() : std::nullopt);
}

BoardPlaces ContestEventController::Teams() const {
    const Phase phase = GetPhase();
    if (phase == Phase::Calculating) return {};
    return BoardPlaces(score.Teams(), phase == Phase::Running ? score.Ranking() : std::nullopt);
}

// --- Rewards on the way

void ContestEventController::GiveIntroReward(Delegate<> onShown) {
    if (stored.isIntroRewardGiven.Get()) return onShown();
    Rewards::Give(data.intro.introRewards.GetReward()->Decompose(), {stored.isIntroRewardGiven.To(true)}, onShown,
                  {.isPurchase = true});  // for its title: "Thank you!"
}

Ptr<const Milestone> ContestEventController::CurrentMilestone() const {
    const auto& milestones = data.playersPrizes.milestoneRewards;
    const std::size_t current = std::max(stored.claimedMilestones.Get(), 0);
    return current < milestones.size() ? &milestones[current] : nullptr;
}

int ContestEventController::MilestoneStart() const {
    const int claimed = stored.claimedMilestones.Get();
    return claimed > 0 ? data.playersPrizes.milestoneRewards.at(claimed - 1).badgeCount : 0;
}

int ContestEventController::MilestoneLength() const {
    const Ptr<const Milestone> current = CurrentMilestone();
    return current ? current->badgeCount - MilestoneStart() : 0;
}

int ContestEventController::MilestoneProgress(int badges) const {
    return CurrentMilestone() ? std::clamp(badges - MilestoneStart(), 0, MilestoneLength()) : 0;
}

bool ContestEventController::CanClaimMilestone() const {
    const Ptr<const Milestone> current = CurrentMilestone();
    return current && Badges() >= current->badgeCount && !stored.isFinished.Get();
}

void ContestEventController::ClaimMilestone(Delegate<> onShown) {
    if (!CanClaimMilestone()) return onShown();
    Rewards::Give(CurrentMilestone()->rewards.GetReward()->Decompose(),
                  {stored.claimedMilestones.To(stored.claimedMilestones.Get() + 1)}, onShown);
}

// --- The end

void ContestEventController::ClaimPrizes(Delegate<> onShown) {
    if (!CanClaimPrizes()) return;
    const PlayersLeaderboard& players = score.Players();
    const TeamsLeaderboard& teams = score.Teams();
    RewardList prizes;
    if (players.PlayerScore > 0) {
        prizes = PrizeOf(players.PlayerPosition);
        if (teams.TeamScore > 0) std::ranges::move(PrizeOfTeam(teams.TeamRank), std::back_inserter(prizes));
    }
    Rewards::Give(prizes, {stored.isFinished.To(true)}, onShown,
                  {.needsConfirmation = true, .fliesToHud = false, .delayBeforeClosing = 0.5f});
}

// A player who changes his team, or joins his first one, is out of the contest. Whom his team has sent away may join it
// again.
void ContestEventController::OnTeamChanged() {
    if (data.Rules().rivals == Rivals::Teams && !stored.isOutOfTeam.Get()) stored.isFinished.Set(true);
}

// His team may have sent him away. Then he is out until it takes him back. Once the time is over, he gets what he has
// won, even if he is still out.
void ContestEventController::OnMyTeamFetched(const Clan::OnMyTeamFetchedEvent& now) {
    const std::string known = stored.team.Get();
    if (data.Rules().rivals != Rivals::Teams || data.IsOver()) return;
    if (known.empty()) return stored.team.Set(now.id);
    if (now.id == known || stored.isOutOfTeam.Get()) return;
    stored.isOutOfTeam.Set(true);
    Events().Propagate(LiveOpsAnsweredEvent(), this);  // so the menu drops it
}

// He may have come back before the menu dropped the contest. This waits for the menu, as OnTeamChanged comes after the
// answer that he is back.
void ContestEventController::OnMenuInFront() {
    if (stored.isOutOfTeam.Get() && IsBackInTeam(stored)) stored.isOutOfTeam.Set(false);
    SendBadges();
}

// --- For developers

void ContestEventController::Debug_AddBadges(int count) {
    if (count <= 0 || !CanEarnBadges()) return;
    stored.earnedBadges.Set(stored.earnedBadges.Get() + count);
    SendBadges();
}

void ContestEventController::Debug_End(EventLifeTimeStage stage) {
    score.Debug_StayWithCurrentBoards();
    ServiceLocator::Find<BrisquelLiveOpsManager>().Debug_SetStage(data, stage);
}

}  // namespace Contest
