#pragma once

#include <functional>

#include "kit/Signal.h"
#include "liveops/core/Leaderboards.h"
#include "liveops/events/chickenclicker/ChickenClickerProfiler.h"
#include "liveops/events/common/EventClock.h"
#include "liveops/events/common/RunOfWins.h"
#include "runtime/motion/Curve.h"

namespace ChickenClicker {

struct ChickenClickerSettings {
    Curve wheatsOverTime;  // the price of energy, by the seconds until it would come by itself

    void Describe(Fields& field);
};

// The player's eggs, energy, wheat and run of wins, and the event's clock. Each action is stored in one write.
class ChickenClickerMainHandler : public Living {
    using Main = ChickenClickerMainHandler;

  public:
    explicit ChickenClickerMainHandler(const ChickenClickerEventMetaData& data);

    Signal<> OnDataChanged;         // after a change was stored, and with each Evaluate()
    Signal<std::int64_t> OnReward;  // eggs that come all at once, such as gifts, or OnPassiveEggs once taken
    // The farms have brought this many eggs while nobody looked. An open lobby shows them. They are added to the
    // player's eggs when he takes them, at the latest by the lobby's next Evaluate(). Without a lobby they wait.
    Signal<std::int64_t> OnPassiveEggs;
    Signal<> OnNewDay;  // within the write that begins the day
    // Raised with the current time, within the write of Evaluate(). If a stored time is later than this one, the clock
    // was ahead when it was stored, and has been put back since.
    Signal<std::int64_t> OnEvaluate;

    // --- Time; numbers are seconds
    const EventClock& Clock() const { return clock; }
    // Whether there is a server for friends, tickets and the board. If developers have made it up, it tells no time.
    bool HasServer() const { return isServerMadeUp || IsServerKnown(); }
    void Debug_SetServerMadeUp(bool value) { isServerMadeUp = value; }
    // Asks the server for the time if necessary, and then answers whether the time is known.
    void MakeSureOfTime(Delegate<bool> onAnswer);
    bool IsFinished() const { return clock.PlayLeft() == TimeSpan(); }  // though the event goes on for its final board
    bool IsSurelyFinished() const { return IsFinished() && IsTimeSure(); }  // a device's clock may run ahead
    TimeSpan GetDisplayRemainedTime() const;  // until the end of play, then until the end of the event
    std::int64_t DayLeft() const;

    // --- What the player has
    const ChickenClickerMainProfiler& Stored() const { return stored; }
    std::int64_t Eggs() const;
    std::int64_t Profit() const;  // eggs an hour
    std::int64_t EggsPerTap() const { return data.eggsOverWinStreak.At(run.Get()); }
    int GetLevel() const;  // of the chicken, from 0 on

    // Brings everything up to date: the farms' eggs, the energy, a new day. An open lobby calls this each second.
    void Evaluate();
    // No day begins while the time is unknown, as when the phone wakes up. So whatever shows the run of wins outside
    // the lobby calls this first.
    void EvaluateIfNewDay();
    void TakePassiveEggs();

    std::int64_t Tap();  // the eggs that it brought; 0 without energy

    // --- Energy for wheat
    std::int64_t GetRefillTime() const;         // until it comes by itself; negative once it is due
    std::int64_t GetDisplayRefillTime() const;  // the same, or until the day ends if that is earlier
    int GetRefillPrice() const;
    bool CanRefill() const { return stored.energy.Get() < 1 && IsTimeSure() && HaveEnoughWheat(GetRefillPrice()); }
    bool Refill();

    // --- Paying and giving. `apply` is called within the same write.
    bool CanPurchase(std::int64_t eggs) const { return stored.eggs.Get() >= static_cast<double>(eggs); }
    bool TryPurchase(std::int64_t eggs, const std::function<void()>& apply);
    bool HaveEnoughWheat(std::int64_t wheats) const { return stored.wheats.Get() >= wheats; }
    bool ReduceWheat(std::int64_t wheats, const std::function<void()>& apply);
    void GiveReward(double eggs, const std::function<void()>& apply);
    void Change(const std::function<void()>& change);  // anything else

    // --- Levels
    const RunOfWins& Run() const { return run; }
    std::int64_t GetNextEggsPerTap() const { return data.eggsOverWinStreak.At(run.Get() + 1); }  // with another win
    std::int64_t GetNextWheats() const { return data.wheatsOverWinStreak.At(run.Get() + 1); }
    std::int64_t WonWheats() const { return wonWheats; }  // by the level that was just won

  private:
    double CatchUp(std::int64_t now);  // returns the eggs that the player is to be told of
    void BeginDay();

    void OnLevelBegun();
    void OnLevelEnded(const LevelEndedEvent& ended);
    void OnLevelGivenUp();
    void CreditWheats();
    void ReportLostRun(int wins) const;

    const ChickenClickerEventMetaData& data;
    const ChickenClickerMainProfiler stored{data};
    const ChickenClickerSettings settings;

    bool isServerMadeUp = false;

    // `level` and `levelEnded` stand before `run`, so that they are called first. They begin a new day if it is time,
    // and the level then counts for the new day.
    std::int64_t wonWheats = 0;
    int lostRun = 0;  // the run that is lost unless the level that was just lost is continued
    LevelFate level{{.begun = {*this, &Main::OnLevelBegun}, .givenUp = {*this, &Main::OnLevelGivenUp}}};
    Hears<LevelEndedEvent> levelEnded{*this, &Main::OnLevelEnded};
    RunOfWins run;
    const EventClock clock;
};

}  // namespace ChickenClicker
