#pragma once

#include "liveops/events/common/RunOfWins.h"
#include "liveops/events/dogtraining/DogTrainingEventMetaData.h"

namespace DogTraining {

// What is stored for a stage, under the event's id and the number of the stage.
struct DogTrainingStage {
    DogTrainingStage(const DogTrainingEventMetaData& data, std::size_t index);

    int WinsCount() const { return winsCount.Get(); }
    bool IsPassed() const { return IsRewardClaimed() || WinsCount() >= config.neededWinsCount; }
    bool IsRewardClaimed() const { return isRewardClaimed.Get(); }

    const StageConfig& config;
    const PersistentInt winsCount;  // in a row; 0 while a level is played
    const PersistentBool isRewardClaimed;
};

// How far the player has come. A stage is passed by winning enough levels in a row. Then the next one begins.
class DogTrainingStagesHandler : public Living {
  public:
    explicit DogTrainingStagesHandler(const DogTrainingEventMetaData& data);  // throws for stages that nobody can pass
    static bool AreAllClaimed(const DogTrainingEventMetaData& data);

    const std::vector<DogTrainingStage>& Stages() const { return stages; }
    int ActiveIndex() const;      // the last one if all are passed
    int LastPassedIndex() const;  // -1 for none
    const DogTrainingStage& Active() const { return stages[ActiveIndex()]; }
    bool AreAllPassed() const { return stages.back().IsPassed(); }
    bool IsRewardWaiting() const;  // of the last passed stage

    // Call this before each level of the school begins.
    void BeginLevel(Question<bool> isInSchoolLevel);
    int WinsAtStake() const { return run ? run->AtStake() : 0; }

  private:
    std::vector<DogTrainingStage> stages;
    std::optional<RunOfWins> run;  // of the stage that the latest level belongs to
};

}  // namespace DogTraining
