/*
 * Offers developer commands that change or log the progress of the running dog training event.
 * They write straight to the stored wins and claimed marks of the stages, so no reward is handed
 * out on the way.
 */
#include <algorithm>
#include <fmt/format.h>
#include <limits>

#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/dogtraining/DogTrainingEventController.h"
#include "liveops/events/dogtraining/DogTrainingLiveOpsLogTag.h"

namespace DogTraining {

namespace {

using School = DogTrainingEventController;

// Marks the stages before the index as passed and claimed, and resets the others. With index 2,
// stages 0 and 1 are done and stage 2 starts with no wins. An index of 0 or less resets all
// stages, and one beyond the last passes them all.
void SetActiveStage(int index) {
    WithRunning<School>([index](const School& school) {
        for (int i = 0; const DogTrainingStage& stage : school.Stages().Stages()) {
            const bool isPassed = i++ < index;
            stage.isRewardClaimed.Set(isPassed);
            // The largest int is enough wins for any stage, whatever number it asks for.
            stage.winsCount.Set(isPassed ? std::numeric_limits<int>::max() : 0);
        }
    });
}

void SetWinsCount(int count) {
    // A negative count is stored as 0.
    WithRunning<School>([count](const School& school) { school.Stages().Active().winsCount.Set(std::max(count, 0)); });
}

void SetRewardClaimed(int isClaimed) {
    WithRunning<School>([isClaimed](const School& school) {
        const int passed = school.Stages().LastPassedIndex();
        // Any number but 0 means claimed. Before the first stage is passed the index is negative,
        // and nothing is changed.
        if (passed >= 0) school.Stages().Stages()[passed].isRewardClaimed.Set(isClaimed != 0);
    });
}

void LogActiveStageIndex() {
    WithRunning<School>([](const School& school) {
        DebugPro::LogInfo<DogTrainingLiveOpsLogTag>(
            fmt::format("{} | Active Stage Index: {}", "DogTraining", school.Stages().ActiveIndex()));
    });
}

void LogWinsCount() {
    WithRunning<School>([](const School& school) {
        DebugPro::LogInfo<DogTrainingLiveOpsLogTag>(
            fmt::format("{} | Wins Count: {}", "DogTraining", school.Stages().Active().WinsCount()));
    });
}

// The marks for analytics stay, so what was already reported is not sent again after clearing.
void ClearData() {
    WithRunning<School>([](const School& school) { school.IsIntroShown().Set(false); });
    SetActiveStage(0);
}

class DogTrainingDevOptions : public DevelopmentOptionsDefinition {
    void Describe(DevOptions& option) override {
        option.Group("DogTraining", 22);
        option("Set ActiveStage", SetActiveStage, "index");
        option("Set WinsCount", SetWinsCount, "count");
        option("Set RewardClaimed", SetRewardClaimed, "isClaimed");
        option("Log ActiveStage Index", LogActiveStageIndex);
        option("Log WinsCount", LogWinsCount);
        option("Clear Data", ClearData);
    }
};

const Named<DogTrainingDevOptions, DevelopmentOptionsDefinition> named("DogTrainingDevOptions");

}  // namespace

}  // namespace DogTraining
