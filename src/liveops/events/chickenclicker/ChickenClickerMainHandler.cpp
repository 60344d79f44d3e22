/*
 * Moves the event's state on with time, taps and levels, and pays out of it. Time is applied in
 * Evaluate(): CatchUp() begins a new day if one is due, turns the seconds since the stored last
 * time into farm eggs, and then refills the energy. Taps, purchases and rewards pass through
 * Change(), which joins their values into one write and raises OnDataChanged afterwards. The level
 * callbacks first check for a new day, so that a run of wins is reported, reset and paid in the
 * right one.
 */
#include "liveops/events/chickenclicker/ChickenClickerMainHandler.h"

#include <algorithm>
#include <numeric>

#include "analytics/AnalyticsManager.h"
#include "foundation/base/Authored.h"
#include "foundation/base/AuthoredConfiguration.h"
#include "foundation/base/KeyValueStore.h"
#include "kit/ValueType.h"
#include "liveops/events/chickenclicker/Events.h"
#include "liveops/events/common/OrdinaryLevel.h"
#include "server/ITimeManager.h"

namespace ChickenClicker {

namespace {

constexpr std::int64_t DayLength = 24 * 3600;
constexpr std::int64_t MinAbsence = 6;  // if nobody looked for this many seconds, the player is told of the new eggs
constexpr int ShortestReportedRun = 3;

const Named<SettingsConfigurer<ChickenClickerSettings>, AuthoredConfiguration> named(
    "ChickenClickerMainHandlerConfigurer");

// A negative count takes away. Nothing stops at zero here, so whoever takes eggs checks the
// balance first, as TryPurchase() does.
void Add(const PersistentDouble& to, double count) { to.Set(to.Get() + count); }

bool IsOrdinaryLevel() { return OrdinaryLevel::Current().has_value(); }

}  // namespace

void ChickenClickerSettings::Describe(Fields& field) { field("wheatsOverTime", wheatsOverTime); }

// Play ends preFinishTime before the event does. The time between the two is what
// GetDisplayRemainedTime() counts down once play is over.
ChickenClickerMainHandler::ChickenClickerMainHandler(const ChickenClickerEventMetaData& data)
    : data(data),
      settings(Authored<ChickenClickerSettings>()),
      run(stored.winStreak, {*this, IsOrdinaryLevel}, {*this, &Main::CreditWheats}),
      clock(KeyOf(data, "time") + "_timeOffset", data.originTime, data.endTime - data.preFinishTime,
            {.newDay = {*this, &Main::EvaluateIfNewDay}, .playOver = {*this, [this] { OnDataChanged.Raise(); }}}) {}

void ChickenClickerMainHandler::Change(const std::function<void()>& change) {
    KeyValues().Together(change);
    OnDataChanged.Raise();
}

// The answer comes at once if the time is known, otherwise after the attempt to sync. It is worked
// out again then, because the attempt may have failed.
void ChickenClickerMainHandler::MakeSureOfTime(Delegate<bool> onAnswer) {
    if (IsTimeSure()) return onAnswer(true);
    ServerTime().TrySyncTimeWithServer({*this, [onAnswer] { onAnswer(IsTimeSure()); }});
}

TimeSpan ChickenClickerMainHandler::GetDisplayRemainedTime() const {
    if (!IsFinished()) return clock.PlayLeft();
    return std::max(DateTime::FromUnixSeconds(data.endTime) - ServerTime().GetCurrentServerUTCTime(), TimeSpan());
}

// Before the origin this is the time until the origin. Afterwards, 90000 seconds passed are 3600
// into the second day, which leaves 82800. Exactly on a boundary it gives a full day, not 0.
std::int64_t ChickenClickerMainHandler::DayLeft() const {
    const std::int64_t passed = clock.Now() - data.originTime;
    return passed < 0 ? -passed : DayLength - passed % DayLength;
}

std::int64_t ChickenClickerMainHandler::Eggs() const { return Whole(stored.eggs.Get()); }

std::int64_t ChickenClickerMainHandler::Profit() const {
    const auto add = [this](std::int64_t sum, const ChickenClickerFarm& farm) {
        return sum + farm.profitOverLevel.At(ChickenClickerFarmProfiler(data, farm.key).level.Get());
    };
    // The start value is 64 bits wide on purpose: std::accumulate sums in the type of that value,
    // and a plain 0 would add up in int.
    return std::accumulate(data.farms.begin(), data.farms.end(), std::int64_t(), add);
}

// The last level whose number of wins is reached.
int ChickenClickerMainHandler::GetLevel() const {
    const std::vector<std::int64_t>& needed = data.levelOverWinStreak.rows;
    // Searches from the back. With rows 0, 3, 7 and a run of 4, the 3 is found, two rows are left
    // up to rend(), and the level is 1. If no row is reached, the -1 becomes 0.
    const auto reached = std::find_if(needed.rbegin(), needed.rend(), [this](auto wins) { return wins <= run.Get(); });
    return std::max(static_cast<int>(needed.rend() - reached) - 1, 0);
}

// While the time is unknown nothing is caught up, though OnDataChanged is still raised.
// OnPassiveEggs waits until the write is over, so that its listeners find the eggs stored.
void ChickenClickerMainHandler::Evaluate() {
    double unseen = 0;
    Change([&] {
        if (IsTimeSure()) unseen = CatchUp(clock.Now());
    });
    if (unseen > 0) OnPassiveEggs.Raise(Whole(unseen));
}

double ChickenClickerMainHandler::CatchUp(std::int64_t now) {
    const std::int64_t before = stored.lastTime.Get();
    stored.lastTime.Set(now);
    // The very first call has no earlier time to count from, so it gives full energy and no farm
    // eggs.
    if (!stored.started.Get()) {
        stored.started.Set(true);
        stored.energy.Set(data.maxEnergy);
        OnNewDay.Raise();
        return 0;
    }
    // Being different is enough, so a clock put back to an earlier day begins a day too.
    if (clock.Day(before) != clock.Day(now)) BeginDay();

    // A clock that is put back takes nothing away.
    const std::int64_t gap = std::max<std::int64_t>(std::min<std::int64_t>(now - before, data.maxDelta), 0);
    // Eggs that still wait from an earlier call are included. A profit of 7200 an hour and a gap
    // of 5 seconds bring 10 eggs, which go straight to the player; a gap of 60 brings 120, which
    // wait to be taken. The next call after a short gap then pays out whatever still waits.
    const double fromFarms = stored.passiveEggs.Get() + static_cast<double>(Profit()) / 3600 * static_cast<double>(gap);
    const bool isPlayerTold = gap >= MinAbsence && fromFarms > 1;
    stored.passiveEggs.Set(isPlayerTold ? fromFarms : 0);
    if (!isPlayerTold) Add(stored.eggs, fromFarms);

    // A finishing time in the future would lengthen the wait by the difference. It has to be
    // corrected before GetRefillTime() is asked below.
    if (stored.energyFinishedTime.Get() > now) stored.energyFinishedTime.Set(now);
    OnEvaluate.Raise(now);
    if (stored.energy.Get() <= 0 && GetRefillTime() < 1) stored.energy.Set(data.maxEnergy);
    return isPlayerTold ? fromFarms : 0;
}

// The run is reported before Reset() clears it, and lostRun is cleared so that giving up the level
// later does not report it again. With energyTurn at 0 the waiting times start over.
void ChickenClickerMainHandler::BeginDay() {
    ReportLostRun(std::max(run.Get(), run.AtStake()));
    run.Reset();
    lostRun = 0;
    stored.energy.Set(data.maxEnergy);
    stored.energyTurn.Set(0);
    OnNewDay.Raise();
}

void ChickenClickerMainHandler::TakePassiveEggs() {
    GiveReward(stored.passiveEggs.Get(), [this] { stored.passiveEggs.Set(0); });
}

// The tap that uses the last energy also counts the turn and notes the time. Both must be stored
// before the refill time is asked below, since the wait depends on them.
std::int64_t ChickenClickerMainHandler::Tap() {
    const int energy = stored.energy.Get();
    if (energy <= 0) return 0;
    const std::int64_t eggs = EggsPerTap();
    Change([&] {
        Add(stored.eggs, static_cast<double>(eggs));
        stored.energy.Set(energy - 1);
        if (energy > 1) return;
        stored.energyTurn.Set(stored.energyTurn.Get() + 1);
        stored.energyFinishedTime.Set(clock.Now());
    });
    const auto back = std::chrono::seconds(GetDisplayRefillTime());
    if (energy == 1 && back < clock.PlayLeft())  // nobody is called back after the end of play
        Events().Propagate(ChickenClickerEnergyEndedEvent(std::chrono::seconds(GetRefillTime()), back), this);
    return eggs;
}

// With a wait of 600 and energy used up at 1000, it gives 400 at 1200 and -100 at 1700.
std::int64_t ChickenClickerMainHandler::GetRefillTime() const {
    return data.waitTimeOverEnergyTurn.At(stored.energyTurn.Get()) + stored.energyFinishedTime.Get() - clock.Now();
}

// A new day fills the energy as well, whatever is left of the wait.
std::int64_t ChickenClickerMainHandler::GetDisplayRefillTime() const { return std::min(GetRefillTime(), DayLeft()); }

// The price follows the real wait, not the displayed one that the end of the day may shorten. The
// cast drops the fraction.
int ChickenClickerMainHandler::GetRefillPrice() const {
    return static_cast<int>(settings.wheatsOverTime.At(static_cast<float>(GetRefillTime())));
}

// The turn is not reset, so the day's count goes on when the bought energy is used up.
bool ChickenClickerMainHandler::Refill() {
    if (!CanRefill() || !ReduceWheat(GetRefillPrice(), [this] { stored.energy.Set(data.maxEnergy); })) return false;
    Events().Propagate(ChickenClickerRefillEvent(), this);
    AnalyticsManager::SendEvent(Fact("ChickenClicker:Refill:" + std::to_string(stored.energyTurn.Get())));
    return true;
}

bool ChickenClickerMainHandler::TryPurchase(std::int64_t eggs, const std::function<void()>& apply) {
    if (!CanPurchase(eggs)) return false;
    Change([&] {
        Add(stored.eggs, -static_cast<double>(eggs));
        apply();
    });
    return true;
}

bool ChickenClickerMainHandler::ReduceWheat(std::int64_t wheats, const std::function<void()>& apply) {
    if (!HaveEnoughWheat(wheats)) return false;
    Change([&] {
        stored.wheats.Set(stored.wheats.Get() - wheats);
        apply();
    });
    return true;
}

void ChickenClickerMainHandler::GiveReward(double eggs, const std::function<void()>& apply) {
    Change([&] {
        Add(stored.eggs, eggs);
        apply();
    });
    OnReward.Raise(Whole(eggs));
}

// If the time is unknown, Evaluate() leaves the stored time alone, so the day still differs and
// the next call tries again.
void ChickenClickerMainHandler::EvaluateIfNewDay() {
    if (clock.Day(stored.lastTime.Get()) != clock.Day()) Evaluate();
}

void ChickenClickerMainHandler::OnLevelBegun() {
    EvaluateIfNewDay();
    wonWheats = 0;
    lostRun = 0;
}

// A lost run is only remembered here, because the level may yet be continued. It is reported once
// the level is given up.
void ChickenClickerMainHandler::OnLevelEnded(const LevelEndedEvent& ended) {
    EvaluateIfNewDay();
    lostRun = ended.result == LevelResult::Lose ? run.AtStake() : 0;
}

void ChickenClickerMainHandler::OnLevelGivenUp() { ReportLostRun(std::exchange(lostRun, 0)); }

void ChickenClickerMainHandler::CreditWheats() {
    // After the end of play a win brings nothing, and wonWheats keeps the 0 from the level's
    // start.
    if (IsSurelyFinished()) return;
    wonWheats = data.wheatsOverWinStreak.At(run.Get());
    stored.wheats.Set(stored.wheats.Get() + wonWheats);
}

void ChickenClickerMainHandler::ReportLostRun(int wins) const {
    if (wins >= ShortestReportedRun)
        AnalyticsManager::SendEvent(Fact("ChickenClicker:WinStreak:" + std::to_string(wins)));
}

}  // namespace ChickenClicker
