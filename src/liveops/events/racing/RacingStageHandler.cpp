#include "liveops/events/racing/RacingStageHandler.h"

#include <algorithm>
#include <fmt/format.h>

#include "analytics/AnalyticsManager.h"
#include "foundation/base/DebugPro.h"
#include "foundation/base/KeyValueStore.h"
#include "foundation/base/MathExtra.h"
#include "kit/EnumNames.h"
#include "kit/Random.h"
#include "liveops/core/Leaderboards.h"
#include "liveops/events/common/OrdinaryLevel.h"
#include "runtime/interface/StableSort.h"
#include "server/ITimeManager.h"
#include "server/profile/UserAvatarsManager.h"
#include "server/profile/UserProfileNameManager.h"
#include "ui/rewards/RewardGiving.h"

namespace Racing {

using enum StageState;

namespace {

struct RacingLiveOpsLogTag : LogTag {};
const Named<RacingLiveOpsLogTag, LogTag> namedTag("Zoror3.LiveOps.Racing.RacingLiveOpsLogTag");

const UserAvatarsManager& Avatars() { return ServiceLocator::Find<UserAvatarsManager>(); }

// Pictures for the opponents, in random order and without the player's own. The animals come first, because a woman's
// name on a man's picture looks wrong.
std::vector<int> OpponentAvatars() {
    std::vector<int> others;
    const std::vector<const UserAvatarData*> all = Avatars().GetAllAvailableUserAvatars();
    for (int i = 0; i < int(all.size()); ++i)
        if (!all[i]->IsCurrentlyApplied()) others.push_back(i);
    MathExtra::Shuffle(others, Random::Shared());
    std::ranges::partition(others, [&all](int index) { return all[index]->IsAnimal(); });
    return others;
}

}  // namespace

RacingStageHandler::RacingStageHandler(const RacingEventMetaData& data, const RacingRules& rules,
                                       const RacingProfiler& stored)
    : data(data), rules(rules), stored(stored) {
    data.Check(rules.winners);
    if (State() != StageIdle) CreateBots();
    TryUpdateStage();
}

// Newer data may have fewer stages, or other plans.
int RacingStageHandler::Index() const {
    return std::clamp(stored.currentStageIndex.Get(), 0, int(data.racingStages.size()) - 1);
}

// Which lane is whose is drawn by chance, but stays the same for a stage.
void RacingStageHandler::CreateBots() {
    bots.clear();
    std::vector<RacingBotData> configs = data.BotsOf(Index());
    Random chance(stored.currentStageStartTime.Get());
    if (rules.shufflesLanes) MathExtra::Shuffle(configs, chance);
    for (const RacingBotData& config : configs) {
        const int lane = int(bots.size()) + 1;
        const RacingProfiler::Bot bot = stored.GetBot(lane);
        if (!data.FindPlan(bot.planNumber.Get(-1))) {
            const int plans = std::max(config.planNumberMax - config.planNumberMin, 0) + 1;
            bot.planNumber.Set(config.planNumberMin + int(Random::Shared().Index(plans)));
        }
        const int plan = bot.planNumber.Get(-1);
        DebugPro::LogInfo<RacingLiveOpsLogTag>(
            fmt::format("Racing Bots : Stage {}  : Bot {} : PlanNumber {}", Index() + 1, lane, plan));
        bots.emplace_back(lane, Goal(), *data.FindPlan(plan), bot);
    }
}

// --- Progress

int RacingStageHandler::Progress() const { return std::clamp(stored.currentStageProgress.Get(), 0, Goal()); }

// The time stands still once the stage is decided.
std::int64_t RacingStageHandler::StageTime() const {
    const std::int64_t finish = stored.currentStageFinishTime.Get();
    const std::int64_t now = finish > 0 ? finish : server.Now();
    return std::max<std::int64_t>(now - stored.currentStageStartTime.Get(), 0);
}

// The opponents who reach the goal if the stage takes too long. They are always the same for a stage.
std::vector<int> RacingStageHandler::LuckyLanes() const {
    std::vector<int> lanes;
    for (int lane = 1; lane <= int(bots.size()); ++lane) lanes.push_back(lane);
    Random chance(stored.currentStageStartTime.Get());
    MathExtra::Shuffle(lanes, chance);
    lanes.resize(std::min(lanes.size(), std::size_t(rules.winners)));
    return lanes;
}

std::vector<Racer> RacingStageHandler::GetLeaderboard() const {
    const std::int64_t time = StageTime();
    std::vector<Racer> racers = {{0, Progress(), stored.userStageFinishTime.Get()}};
    for (const RacingBot& bot : bots) racers.push_back(bot.At(time));
    const double allowedSeconds = 3600.0 * data.racingStages[Index()].racingAllowedHoursWithoutWin;
    if (allowedSeconds > 0 && double(time) > allowedSeconds)
        for (const int lane : LuckyLanes()) {
            Racer& racer = racers[lane];
            const std::int64_t latest = std::max<std::int64_t>(std::int64_t(allowedSeconds), 1);
            racer.finishTime = racer.finishTime > 0 ? std::min(racer.finishTime, latest) : latest;
            racer.progress = Goal();
        }
    // The player comes before opponents who are equal to him.
    StableSort(racers.begin(), racers.end(), [](const Racer& left, const Racer& right) {
        return left.progress != right.progress ? left.progress > right.progress : left.finishTime < right.finishTime;
    });
    return racers;
}

std::optional<int> RacingStageHandler::GetRate() const {
    if (State() == StageIdle) return {};
    const std::vector<Racer> racers = GetLeaderboard();
    return int(std::ranges::find(racers, 0, &Racer::lane) - racers.begin()) + 1;
}

std::string RacingStageHandler::GetName(int lane) const {
    if (lane > 0) return stored.GetBot(lane).name.Get();
    return Names().CurrentUserProfileName();
}

std::string RacingStageHandler::GetAvatar(int lane) const {
    if (lane == 0) {
        const Ptr<const UserAvatarData> applied = Avatars().GetAppliedUserAvatar();
        return applied ? applied->Icon() : "";
    }
    const std::vector<const UserAvatarData*> all = Avatars().GetAllAvailableUserAvatars();
    if (all.empty()) return "";
    return all[std::clamp(stored.GetBot(lane).avatarIndex.Get(), 0, int(all.size()) - 1)]->Icon();
}

// A single step is only at stake in ordinary levels, and once the time is over, only if it would reach the goal.
int RacingStageHandler::AtStake() const {
    const bool isTooLate = IsTimeOver() && !rules.countsBadges && !IsCloseToEnd();
    if (!IsRunning() || isTooLate) return 0;
    return rules.losesAllByGivingUp ? Progress() : int(OrdinaryLevel::Current().has_value());
}

// --- What levels bring

void RacingStageHandler::OnLevelWon() {
    if (!rules.countsBadges) Advance(1);
}

// `Worth` also has the badges that the season no longer adds, so a player who has all of them can still race.
void RacingStageHandler::OnBadgesEarned(const SeasonPassBadgeEarnedGameEvent& earned) {
    if (rules.countsBadges) Advance(earned.Worth);
}

void RacingStageHandler::OnLevelGivenUp() {
    lastProgress = 0;
    if (rules.losesAllByGivingUp && IsRunning()) stored.currentStageProgress.Set(0);
    TryUpdateStage();
}

void RacingStageHandler::Advance(int steps) {
    if (steps > 0 && IsRunning()) {
        const std::int64_t time = StageTime();
        const int progress = Progress() + std::min(steps, Goal() - Progress());
        KeyValues().Together([&] {
            stored.currentStageProgress.Set(progress);
            if (progress == Goal()) {
                stored.userStageFinishTime.Set(std::max<std::int64_t>(time, 1));
                stored.serverAheadAtFinish.Set(ServerTime().ServerTimeDifference());
            }
            for (const RacingBot& bot : bots) bot.Follow(progress, time);
        });
        lastProgress = std::min(steps, progress);
    }
    TryUpdateStage();
}

// --- Who wins

// If the device's clock ran ahead, the opponents may only have seemed to reach the goal. Once the clock is right, the
// stored time of that loss lies in the future, and the stage goes on.
void RacingStageHandler::UndoWrongLoss() {
    constexpr std::int64_t Tolerance = 60;  // in seconds; a server's time is late by as long as its answer takes
    const bool wasClockAhead = stored.currentStageFinishTime.Get() > server.Now() + Tolerance;
    // Races may have no server, while that of the boards can still correct the clock.
    const bool isSure = server.IsTimeSure() && IsTimeSure();
    if (State() != StageLost || !wasClockAhead || !isSure) return;
    KeyValues().Together([this] {
        stored.currentStageState.Set(static_cast<int>(StageStarted));
        stored.currentStageFinishTime.Set(0);
        stored.shouldShowLosePopup.Set(false);
    });
}

void RacingStageHandler::TryUpdateStage() {
    UndoWrongLoss();
    if (State() == StageStarted) server.SyncTimeWithServer({*this, &RacingStageHandler::UpdateStage});
}

void RacingStageHandler::UpdateStage() {
    if (State() != StageStarted) return;
    CreateBots();  // another player's game may have been restored meanwhile, and so his stage
    const auto hasArrived = [goal = Goal()](const Racer& racer) { return racer.lane > 0 && racer.progress >= goal; };
    if (Progress() >= Goal()) {
        CorrectFinishTime();
        FinishStage(*GetRate() <= rules.winners ? StageWon : StageLost);
    } else if (std::ranges::count_if(GetLeaderboard(), hasArrived) >= rules.winners) {
        FinishStage(StageLost);
    }
}

// If the player reached the goal offline while his device's clock ran ahead, he was there earlier than the clock said.
void RacingStageHandler::CorrectFinishTime() {
    const std::int64_t before = stored.userStageFinishTime.Get();
    const std::int64_t corrected = before + ServerTime().ServerTimeDifference() - stored.serverAheadAtFinish.Get();
    stored.userStageFinishTime.Set(std::max<std::int64_t>(std::min({before, corrected, StageTime()}), 1));
}

void RacingStageHandler::FinishStage(StageState result) {
    const int place = *GetRate();
    KeyValues().Together([&] {
        stored.currentStageState.Set(static_cast<int>(result));
        stored.currentStageFinishTime.Set(server.Now());
        if (result == StageLost) return stored.shouldShowLosePopup.Set(true);
        stored.GetPrize(Index(), place).isClaimed.Set(false);
        stored.GetPrize(Index(), place).isClaimable.Set(true);
        if (rules.opensLobbyAfterWin) stored.shouldForceOpenLobby.Set(true);
    });
    AnalyticsManager::SendEvent(Fact(NameForAnalytics(fmt::format("StageRates:Stage{}:Rate:{}", Index() + 1, place))));
}

// --- Prizes

// If newer data no longer have the stage that was won last, the player gets the prize of the last stage that is left.
// Likewise, if his stage no longer has a prize for his place, he gets the one for the last place that is left.
std::vector<RacingStageHandler::ClaimablePrize> RacingStageHandler::ClaimablePrizes() const {
    std::vector<ClaimablePrize> prizes;
    const auto add = [&](int stage, const RacingStageData& stageData) {
        const int lastPlace = int(stageData.rewards.size());
        for (int place = 1; place <= rules.winners; ++place)
            if (stored.GetPrize(stage, place).isClaimable.Get())
                prizes.push_back({stage, place, stageData.rewards[std::min(place, lastPlace) - 1]});
    };
    const int stages = int(data.racingStages.size());
    for (int stage = 0; stage < stages; ++stage) add(stage, data.racingStages[stage]);
    if (const int won = stored.currentStageIndex.Get(); won >= stages) add(won, data.racingStages.back());
    return prizes;
}

void RacingStageHandler::ClaimRewards(Delegate<> onShown) {
    RewardList rewards;
    std::vector<StoredValue> claimed;
    for (const ClaimablePrize& prize : ClaimablePrizes()) {
        rewards.push_back(prize.rewards->freeRewardBundle.GetReward());
        const auto& [isClaimed, isClaimable] = stored.GetPrize(prize.stage, prize.place);
        claimed.push_back(isClaimed.To(true));
        claimed.push_back(isClaimable.To(false));
    }
    if (rewards.empty()) return onShown();
    Rewards::Give(rewards, claimed, std::move(onShown), {.fliesToHud = false, .delayBeforeClosing = 0.5f});

    for (const std::unique_ptr<Reward>& bundle : rewards)
        for (const std::unique_ptr<Reward>& part : As<DecomposableReward>(*bundle)->Decompose())
            AnalyticsManager::SendEvent(Fact(NameForAnalytics(
                fmt::format("RewardSource:Zoror3.Game.{}:{}", TypeOf(*part).FullName(), part->count))));
    if (IsWon(data, stored)) AnalyticsManager::SendEvent(Fact(NameForAnalytics("LastStageClaimed")));
}

// --- The next stage

int RacingStageHandler::NextIndex() const {
    if (State() == StageWon && !IsLast()) return Index() + 1;
    if (State() == StageLost && rules.dropsStageAfterLose) return std::max(Index() - 1, 0);
    return Index();
}

bool RacingStageHandler::CanStart() const {
    return State() != StageStarted && !CheckAnyClaimableStage() && !IsOver() && GetRemainedTime() > TimeSpan();
}

void RacingStageHandler::FindBots(Delegate<bool> onFound) {
    foundNames.reset();
    const auto keep = [this, onFound](const std::vector<std::string>& names) {
        foundNames = names;
        onFound(true);
    };
    const Delegate<> fail(*this, [onFound] { onFound(false); });
    if (!CanStart()) return fail();
    server.SyncTimeWithServer({*this, [this, keep, fail] { server.GetBotsNames({*this, keep}, fail); }}, fail);
}

bool RacingStageHandler::StartStage() {
    if (!foundNames || !CanStart()) return false;
    const std::vector<std::string> names = *std::exchange(foundNames, {});
    KeyValues().Together([&] {
        if (stored.firstStageStartTime.Get() == 0) stored.firstStageStartTime.Set(server.Now());
        stored.currentStageIndex.Set(NextIndex());
        stored.currentStageState.Set(static_cast<int>(StageStarted));
        stored.currentStageStartTime.Set(server.Now());
        stored.currentStageFinishTime.Set(0);
        stored.currentStageProgress.Set(0);
        stored.userStageFinishTime.Set(0);
        stored.shouldShowLosePopup.Set(false);
        if (rules.opensLobbyAfterWin) stored.shouldForceOpenLobby.Set(false);
        for (int place = 1; place <= int(Rewards().size()); ++place)
            stored.GetPrize(Index(), place).isClaimed.Set(false);
        const std::vector<int> avatars = OpponentAvatars();
        for (int lane = 1; lane <= RacingProfiler::Lanes; ++lane) {
            const RacingProfiler::Bot bot = stored.GetBot(lane);
            bot.name.Set(lane <= int(names.size()) ? names[lane - 1] : "");
            bot.avatarIndex.Set(avatars.empty() ? 0 : avatars[std::size_t(lane - 1) % avatars.size()]);
            bot.planNumber.Set(-1);
            bot.userWinsAtStrategySwitchTime.Set(0);
            bot.finishTime.Set(0);
        }
        CreateBots();
    });
    lastProgress = 0;
    AnalyticsManager::SendEvent(Fact(NameForAnalytics(fmt::format("StageCounts:Stage{}", Index() + 1))));
    return true;
}

TimeSpan RacingStageHandler::GetRemainedTime() const { return data.GetRemainedTime(); }

// A device's clock that runs ahead must not end a race of the server's.
bool RacingStageHandler::IsTimeOver() const {
    return data.HasEnded() || (server.IsTimeSure() && GetRemainedTime() == TimeSpan());
}

// If the player reached the goal in time but offline, his place is still to be decided.
bool RacingStageHandler::IsOver() const {
    if (CheckAnyClaimableStage() || (State() == StageStarted && !IsRunning())) return false;
    return IsTimeOver() || IsWon(data, stored);
}

bool RacingStageHandler::IsWon(const RacingEventMetaData& data, const RacingProfiler& stored) {
    const bool isLast = stored.currentStageIndex.Get() + 1 >= std::ssize(data.racingStages);
    return RacingRules::Of(data).endsWithLastPrize && isLast &&
           stored.currentStageState.Get() == static_cast<int>(StageWon);
}

std::string RacingStageHandler::NameForAnalytics(std::string_view what) const {
    return fmt::format("{}:{}", NameOf(rules.type), what);
}

void RacingStageHandler::Debug_Win() {
    if (State() != StageStarted) return;
    stored.currentStageProgress.Set(Goal());
    stored.userStageFinishTime.Set(1);
    TryUpdateStage();
}

void RacingStageHandler::Debug_Lose() {
    if (State() == StageStarted) FinishStage(StageLost);
}

}  // namespace Racing
