/*
 * Adds two developer options that make the running quest count a win or a loss, as if a level had
 * just ended, and then open its lobby, so that both outcomes can be watched without playing.
 */
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/swampquest/SwampQuestEventController.h"

namespace SwampQuest {

namespace {

using Quest = SwampQuestEventController;

class SwampQuestDevOptions : public DevelopmentOptionsDefinition {
    void Describe(DevOptions& option) override {
        option.Group("SwampQuest", 41);
        option("Increase Win Streak", [] { WithRunning<Quest>([](Quest& quest) { quest.Debug_WinStep(); }); });
        option("Set Lose Event", [] { WithRunning<Quest>([](Quest& quest) { quest.Debug_LoseStep(); }); });
    }
};

const Named<SwampQuestDevOptions, DevelopmentOptionsDefinition> named("SwampQuestDevOptions");

}  // namespace

}  // namespace SwampQuest
