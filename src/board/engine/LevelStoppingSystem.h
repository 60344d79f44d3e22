#pragma once

#include <vector>

#include "board/engine/Events.h"
#include "board/engine/GameplaySystem.h"
#include "board/engine/PresentationHandler.h"
#include "board/engine/StopConditinon.h"
#include "board/model/GameBoard.h"

struct AppliedHitsData;
struct DestroyedObjectsData;
class Gatherings;
struct GeneratedObjectsData;
struct GeneratedTileStacksData;
class GoalTargetType;
class GoalTracker;
struct HoneyGenerationData;

class LevelStoppingPresentationHandler : public virtual PresentationHandler {
  public:
    virtual void HandleEnablingTouch() = 0;
    virtual void HandleDisablingTouch() = 0;
};

// Keeps the level's goals and its other end conditions, and stops the level once the board has settled.
class LevelStoppingSystem : public GameplaySystem {
  public:
    explicit LevelStoppingSystem(GameplayController& gameplayController);

    void Reset() override;
    void Update(float dt) override;

    void AddGoal(const GoalTargetType& goalType, int goalAmount);
    const std::vector<GoalTracker*>& AllGoals() const { return allGoalTrackers; }
    bool GoalsAreReached() const;         // also when there are none
    bool AreGoalsReachedForGood() const;  // and no goal can grow again by spreading
    // If they are reached and no honey is on its way, they stay reached: what spreads from now on is not counted.
    // Otherwise, returns false.
    bool TryKeepReachedGoals();

    void AddStopCondition(StopConditinon& stopCondition) { stopConditions.push_back(&stopCondition); }
    const std::vector<StopConditinon*>& StopConditions() const { return stopConditions; }
    template <class T>
    Ptr<T> FindStoppingCondition() const;  // the first that is a T
    bool ShouldStop() const;
    Ptr<StopConditinon> StoppingCause() const { return stoppingCause; }  // none when the goals stopped the level

    LevelResult GetLevelResult() const { return GoalsAreReached() ? LevelResult::Win : LevelResult::Lose; }
    bool IsBoardStable() const;
    // The board rests, and nothing is on its way that could still win the level.
    bool IsResultCertain() const;

  private:
    void UpdateGoals();
    void StopGame();

    const BoardActivity& boardActivity;
    const Gatherings& gatherings;
    DestroyedObjectsData& destroyedObjectsData;
    GeneratedObjectsData& generatedObjectsData;
    GeneratedTileStacksData& generatedTileStacksData;
    HoneyGenerationData& honeyGenerationData;
    AppliedHitsData& appliedHitsData;
    Ptr<LevelStoppingPresentationHandler> presentationHandler;
    std::vector<GoalTracker*> allGoalTrackers;
    std::vector<StopConditinon*> stopConditions;
    Ptr<StopConditinon> stoppingCause;
    bool isStopped = false;
    bool areGoalsKept = false;    // see TryKeepReachedGoals
    int framesOfCertainLoss = 0;  // in a row
};

template <class T>
Ptr<T> LevelStoppingSystem::FindStoppingCondition() const {
    for (StopConditinon* stopCondition : stopConditions)
        if (Ptr<T> found = As<T>(stopCondition)) return found;
    return nullptr;
}
