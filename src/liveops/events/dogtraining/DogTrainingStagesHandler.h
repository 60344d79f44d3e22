#pragma once

#include "liveops/events/common/RunOfWins.h"
#include "liveops/events/dogtraining/DogTrainingEventMetaData.h"

namespace DogTraining {

// What is stored of a stage, by the event's id and its place.
struct DogTrainingStage {
    DogTrainingStage(const DogTrainingEventMetaData& data, std::size_t index);

    int WinsCount() const { return winsCount.Get(); }
    bool IsPassed() const { return WinsCount() >= config.neededWinsCount; }
    bool IsRewardClaimed() const { return isRewardClaimed.Get(); }

    const StageConfig& config;
    const PersistentInt winsCount;  // in a row; 0 while a level is played
    const PersistentBool isRewardClaimed;
};

// How far the player is. A stage is passed by winning so many levels in a row, and then the next one begins.
class DogTrainingStagesHandler : public Living {
  public:
    explicit DogTrainingStagesHandler(const DogTrainingEventMetaData& data);  // throws for stages that nobody can pass
    static bool AreAllClaimed(const DogTrainingEventMetaData& data);

    const std::vector<DogTrainingStage>& Stages() const { return stages; }
    int ActiveIndex() const;      // the last one, too, when all are passed
    int LastPassedIndex() const;  // -1 for none
    const DogTrainingStage& Active() const { return stages[ActiveIndex()]; }
    bool AreAllPassed() const { return stages.back().IsPassed(); }
    bool IsRewardWaiting() const;  // that of the last passed one

    // For each level of the school, before it begins.
    void BeginLevel(Question<bool> isStillInIt);
    int WinsAtStake() const { return run ? run->AtStake() : 0; }

  private:
    std::vector<DogTrainingStage> stages;
    std::optional<RunOfWins> run;  // of the stage that the latest level belongs to
};

}  // namespace DogTraining
