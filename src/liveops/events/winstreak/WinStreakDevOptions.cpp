/*
 * Adds developer options that act on a running win streak event. They overwrite the stored wins,
 * restart the event with another look, or put it back into the stage before activation. Each
 * command goes through WithRunning, which hands it the event's controller.
 */
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/winstreak/WinStreakEventController.h"

namespace WinStreak {

namespace {

using Streak = WinStreakEventController;

void SetWinsCount(int count) {
    WithRunning<Streak>([count](const Streak& streak) { streak.Stored().winsCount.Set(count); });
}

// The event begins anew in the menu, as if the server had changed it.
void ResetTo(std::string_view factory) {
    WithRunning<Streak>([factory](const Streak& streak) {
        // The wins are stored under the event's id, which the changed copy keeps, so they have to
        // be cleared by hand.
        streak.Stored().winsCount.Set(0);
        // A copy is changed, because the running controller still refers to its own data.
        auto changed = std::make_unique<WinStreakEventMetaData>(streak.Data());
        changed->winStreakFactoryType = factory;
        ++changed->configVersion;
        ServiceLocator::Find<BrisquelLiveOpsManager>().Follow(std::move(changed), {});
        // Sent after Follow, so that listeners find the changed data already handed over.
        Events().Propagate(LiveOpsAnsweredEvent());
    });
}

// Ends the event until the server reports it again. Nothing is claimed.
void Disable() {
    WithRunning<Streak>([](const Streak& streak) {
        ServiceLocator::Find<BrisquelLiveOpsManager>().Debug_SetStage(streak.Data(), EventLifeTimeStage::PreActivated);
    });
}

class WinStreakDevOption : public DevelopmentOptionsDefinition {
    void Describe(DevOptions& option) override {
        option.Group("Win_Streak", 20);
        option("Set Win Streak Wins Count", SetWinsCount, "count");
        option("Reset Win Streak To MAGIC HAT", [] { ResetTo("MagicHatFactory"); });
        option("Reset Win Streak To TREASURE HOUND", [] { ResetTo("TreasureHoundFactory"); });
        option("Disable WinStreak", Disable);
    }
};

const Named<WinStreakDevOption, DevelopmentOptionsDefinition> named("WinStreakDevOption");

}  // namespace

}  // namespace WinStreak
