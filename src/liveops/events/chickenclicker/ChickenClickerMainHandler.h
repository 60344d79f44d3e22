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
    Curve wheatsOverTime;  // what energy costs, by the seconds until it would come by itself

    void Describe(Fields& field);
};

// The player's eggs, energy, wheat and run of wins, and the time by which the farm goes. All acts are one write each.
class ChickenClickerMainHandler : public Living {
    using Main = ChickenClickerMainHandler;

  public:
    explicit ChickenClickerMainHandler(const ChickenClickerEventMetaData& data);

    Signal<> OnDataChanged;         // once it is stored; also with each Evaluate
    Signal<std::int64_t> OnReward;  // eggs that neither taps nor the farms brought at once
    // The farms brought so much while nobody looked. An open lobby listens, and shows it; without one it waits. It is
    // the player's a second later, or once it is taken.
    Signal<std::int64_t> OnPassiveEggs;
    Signal<> OnNewDay;  // within the write that begins it
    // Within each write that brings all up to now, which it tells. What was noted for later than that is from a clock
    // that has been put back since.
    Signal<std::int64_t> OnUpToNow;

    // --- Time; numbers are seconds
    const EventClock& Clock() const { return clock; }
    // For friends, tickets and the board. One that developers have made up knows no time.
    bool HasServer() const { return isServerMadeUp || IsServerKnown(); }
    void Debug_SetServerMadeUp(bool value) { isServerMadeUp = value; }
    bool IsTimeKnown() const;  // where there is no server, the device's counts
    // Asks the server if need be, and then says whether it is known.
    void MakeSureOfTime(Delegate<bool> onAnswer);
    bool IsFinished() const { return clock.PlayLeft() == TimeSpan(); }  // though the event goes on for its final board
    bool IsSurelyFinished() const { return IsFinished() && IsTimeKnown(); }  // a device's clock may run ahead
    TimeSpan GetDisplayRemainedTime() const;  // to the end of play, and then to that of the event
    std::int64_t DayLeft() const;

    // --- What the player has
    const ChickenClickerMainProfiler& Stored() const { return stored; }
    std::int64_t Eggs() const;
    std::int64_t Profit() const;  // eggs an hour
    std::int64_t EggsPerTap() const { return data.eggsOverWinStreak.At(run.Get()); }
    int GetLevel() const;  // of the chicken, from 0 on

    // Brings all up to now: the farms' eggs, energy, a new day. An open lobby calls it each second.
    void Evaluate();
    void TakePassiveEggs();

    std::int64_t Tap();  // the eggs that it brought; 0 without energy

    // --- Energy for wheat
    std::int64_t GetRefillTime() const;         // until it comes by itself; negative once it is due
    std::int64_t GetDisplayRefillTime() const;  // the same, or until the day ends
    int GetRefillPrice() const;
    bool CanRefill() const { return stored.energy.Get() < 1 && IsTimeKnown() && HaveEnoughWheat(GetRefillPrice()); }
    bool Refill();

    // --- Paying and giving. What belongs to it is stored within the call.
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
    double Calculate(std::int64_t now);  // what is worth a word
    void BeginDay();

    void LookAtTheDay();
    void OnLevelBegun();
    void OnLevelEnded(const LevelEndedEvent& ended);
    void OnLevelGivenUp();
    void CreditWheats();
    void ReportEndOf(int lost) const;

    const ChickenClickerEventMetaData& data;
    const ChickenClickerMainProfiler stored{data};
    const ChickenClickerSettings settings;

    bool isServerMadeUp = false;

    // The first two hear of a level before the run does, so that each counts for the day on which it is played.
    std::int64_t wonWheats = 0;
    int lostRun = 0;  // by the level that was just lost, and may still be continued
    Hears<LevelStartResourceConsumingEvent> levelBegun{*this, &Main::OnLevelBegun};
    Hears<LevelEndedEvent> levelEnded{*this, &Main::OnLevelEnded};
    RunOfWins run;
    LevelFate level{{.givenUp = {*this, &Main::OnLevelGivenUp}}};
    const EventClock clock;
};

}  // namespace ChickenClicker
