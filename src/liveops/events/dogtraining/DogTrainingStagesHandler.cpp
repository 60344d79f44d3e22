/*
 * Keeps the player's progress through the stages in persistent values and derives everything else
 * from them. No active stage is stored: it follows from how many stages are passed. BeginLevel
 * ties the coming level to the stage that is active at that moment, and
 * DogTrainingStagePassedEvent tells others when that stage is passed.
 */
#include "liveops/events/dogtraining/DogTrainingStagesHandler.h"

#include <algorithm>
#include <fmt/format.h>

#include "liveops/events/common/missions/OtherEvents.h"

namespace DogTraining {

namespace {

std::string KeyOf(const DogTrainingEventMetaData& data, std::size_t stage, std::string_view value) {
    // For an event with the id abc, the wins of the second stage are under
    // DogTraining_abc_1_Wins_Count. As the index is part of the name, reordering stages would give
    // stored progress to other stages.
    return fmt::format("DogTraining_{}_{}_{}", data.GetId(), stage, value);
}

}  // namespace

DogTrainingStage::DogTrainingStage(const DogTrainingEventMetaData& data, std::size_t index)
    : config(data.stagesConfigs.at(index)),
      winsCount(KeyOf(data, index, "Wins_Count")),
      isRewardClaimed(KeyOf(data, index, "Is_Reward_Claimed")) {}

DogTrainingStagesHandler::DogTrainingStagesHandler(const DogTrainingEventMetaData& data) {
    // A stage that needs 0 wins would count as passed from the start, and without stages Active()
    // and AreAllPassed() would have nothing to refer to.
    const auto canBePassed = [](const StageConfig& stage) { return stage.neededWinsCount > 0; };
    if (data.stagesConfigs.empty() || !std::ranges::all_of(data.stagesConfigs, canBePassed))
        throw std::invalid_argument("field 'stagesConfigs' has no stages, or one whose 'neededWinsCount' is below 1");
    for (std::size_t i = 0; i < data.stagesConfigs.size(); ++i) stages.emplace_back(data, i);
}

bool DogTrainingStagesHandler::AreAllClaimed(const DogTrainingEventMetaData& data) {
    // Needs no handler, and looks at the last stage alone. The check for emptiness comes first
    // because size() - 1 would wrap around at 0.
    return !data.stagesConfigs.empty() && DogTrainingStage(data, data.stagesConfigs.size() - 1).IsRewardClaimed();
}

int DogTrainingStagesHandler::ActiveIndex() const {
    // The count serves as an index because stages are passed in order. Of 3 stages, 1 passed gives
    // index 1, while 3 passed give min(3, 2) = 2.
    const auto passed = std::ranges::count_if(stages, &DogTrainingStage::IsPassed);
    return int(std::min<std::ptrdiff_t>(passed, std::ssize(stages) - 1));
}

int DogTrainingStagesHandler::LastPassedIndex() const {
    int last = int(stages.size()) - 1;
    while (last >= 0 && !stages[last].IsPassed()) --last;
    return last;
}

bool DogTrainingStagesHandler::IsRewardWaiting() const {
    const int passed = LastPassedIndex();
    return passed >= 0 && !stages[passed].IsRewardClaimed();
}

void DogTrainingStagesHandler::BeginLevel(Question<bool> isInSchoolLevel) {
    // The index is captured by value now. Once the stage is passed, ActiveIndex() would already
    // give the next one.
    const auto tellIfPassed = [this, index = ActiveIndex()] {
        if (stages[index].IsPassed()) Events().Propagate(DogTrainingStagePassedEvent(index), this);
    };
    run.emplace(Active().winsCount, std::move(isInSchoolLevel), Delegate<>(*this, tellIfPassed));
}

}  // namespace DogTraining
