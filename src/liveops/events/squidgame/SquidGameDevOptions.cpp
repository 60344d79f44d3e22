/*
 * Adds buttons to the developer menu that drive a running Survival event: they shift its clock,
 * win or lose boards, reset it, or put a mock server in place. Each button works through the
 * controller's own methods, so boards won here obey the same rules as boards that are played.
 */
#include <algorithm>

#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/squidgame/SquidGameEventController.h"

namespace SquidGame {

namespace {

using Survival = SquidGameEventController;

// Goes to the last seconds of the phase, or from there into the next one.
void FastForward() {
    constexpr std::int64_t Last = 10;
    WithRunning<Survival>([](Survival& survival) {
        const std::int64_t left = survival.State().left;
        // With 100 seconds left the clock moves by 90, so that 10 remain. With 7 left it moves by
        // those 7, to the end of the phase.
        survival.Debug_MoveTime(left > Last ? left - Last : left);
    });
}

// Goes back to the first seconds of the phase.
void ExtendTime() {
    constexpr std::int64_t First = 8;
    // After 50 seconds the clock moves by -42. After only 3 it moves forward by 5, as the target
    // is always 8 seconds into the phase.
    WithRunning<Survival>([](Survival& survival) { survival.Debug_MoveTime(First - survival.State().passed); });
}

constexpr int MaxWins = 1000;

void Win(int times) {
    WithRunning<Survival>([times](Survival& survival) {
        // The board is asked for anew each time, because a win moves on to the next one. Once the
        // step is completed, the remaining wins change nothing: with 3 boards left, "Win 10x" wins
        // just those.
        for (int wins = 0; wins < std::min(times, MaxWins); ++wins) survival.Win(survival.CurrentBoard());
    });
}

void SetMockBehaviour(bool enabled) {
    WithRunning<Survival>([enabled](Survival& survival) { survival.Debug_SetMockBehaviour(enabled); });
}

class SquidGameDevOptions : public DevelopmentOptionsDefinition {
    void Describe(DevOptions& option) override {
        option.Group("Squid Game", 40);
        option("Reset", [] { WithRunning<Survival>([](Survival& survival) { survival.Debug_Reset(); }); });
        option("Fast Forward", FastForward);
        option("Extend Time", ExtendTime);
        option("Win", [] { Win(1); });
        option("Win 10x", [] { Win(10); });
        option("Lose",
               [] { WithRunning<Survival>([](Survival& survival) { survival.Lose(survival.CurrentBoard()); }); });
        option("Enable Mock Server", [] { SetMockBehaviour(true); });
        option("Disable Mock Server", [] { SetMockBehaviour(false); });
    }
};

const Named<SquidGameDevOptions, DevelopmentOptionsDefinition> named("SquidGameDevOptions");

}  // namespace

}  // namespace SquidGame
