#include "board/engine/LevelStoppingSystem.h"

#include <algorithm>

#include "board/engine/GameplayController.h"
#include "board/engine/Gatherings.h"
#include "board/engine/GoalTracker.h"
#include "board/engine/Records.h"
#include "board/model/Cell.h"
#include "board/model/Tile.h"

namespace {

// After the board has come to rest, another match may follow one frame later, and ladybugs may climb two frames later.
// Both can still bring an extra move, or remove the gas cylinder that has run out.
constexpr int FramesUntilLoss = 3;

// Calls the action of each goal with every object that is a T.
template <class T, class Objects, class Action>
void ForEach(const Objects& objects, const std::vector<GoalTracker*>& goals, Action action) {
    for (auto object : objects)
        if (const Ptr<T> found = As<T>(object))
            for (GoalTracker* goal : goals) (goal->*action)(*found);
}

}  // namespace

LevelStoppingSystem::LevelStoppingSystem(GameplayController& gameplayController)
    : GameplaySystem(gameplayController),
      boardActivity(gameplayController.GetGameBoard().Activity()),
      gatherings(gameplayController.Shared<Gatherings>()),
      destroyedObjectsData(GetFrameData<DestroyedObjectsData>()),
      generatedObjectsData(GetFrameData<GeneratedObjectsData>()),
      generatedTileStacksData(GetFrameData<GeneratedTileStacksData>()),
      honeyGenerationData(GetSessionData<HoneyGenerationData>()),
      appliedHitsData(GetFrameData<AppliedHitsData>()),
      presentationHandler(gameplayController.GetPresentationHandler<LevelStoppingPresentationHandler>()) {}

void LevelStoppingSystem::Reset() {
    stoppingCause = nullptr;
    isStopped = false;
    framesOfCertainLoss = 0;
}

void LevelStoppingSystem::AddGoal(const GoalTargetType& goalType, int goalAmount) {
    allGoalTrackers.push_back(&gameplayController.Memory().New<GoalTracker>(goalType, goalAmount));
}

void LevelStoppingSystem::Update(float dt) {
    UpdateGoals();
    for (StopConditinon* stopCondition : stopConditions) stopCondition->Update(dt);

    const bool shouldStop = ShouldStop();
    if (shouldStop)
        presentationHandler->HandleDisablingTouch();
    else if (IsBoardStable())
        presentationHandler->HandleEnablingTouch();
    framesOfCertainLoss = shouldStop && IsResultCertain() ? framesOfCertainLoss + 1 : 0;
    if (framesOfCertainLoss >= FramesUntilLoss || (GoalsAreReached() && IsBoardStable())) StopGame();
}

// A goal counts only one kind of object, either when it is destroyed or when it is hit. New objects are counted first,
// as they may have been destroyed in the same frame: a goal that is already reached ignores destroyed objects, and
// would then wait for the new one for ever.
void LevelStoppingSystem::UpdateGoals() {
    if (!areGoalsKept) {
        ForEach<SpreadingGoalObject>(generatedObjectsData.tiles, allGoalTrackers, &GoalTracker::TrackGeneration);
        ForEach<SpreadingGoalObject>(generatedObjectsData.cells, allGoalTrackers, &GoalTracker::TrackGeneration);
    }
    ForEach<DestructionBasedGoalObject>(destroyedObjectsData.tiles, allGoalTrackers, &GoalTracker::TrackDestruction);
    ForEach<DestructionBasedGoalObject>(destroyedObjectsData.cells, allGoalTrackers, &GoalTracker::TrackDestruction);
    ForEach<HitBasedGoalObject>(appliedHitsData.tilesStartedBeingHit, allGoalTrackers, &GoalTracker::TrackDestruction);
}

bool LevelStoppingSystem::GoalsAreReached() const {
    return std::all_of(allGoalTrackers.begin(), allGoalTrackers.end(),
                       [](const GoalTracker* goal) { return goal->IsGoalReached(); });
}

bool LevelStoppingSystem::AreGoalsReachedForGood() const {
    const auto canSpread = [](const GoalTracker* goal) {
        return goal->goalType.GoalObjectType().IsA(TypeOf<SpreadingGoalObject>());
    };
    return GoalsAreReached() && (areGoalsKept || std::ranges::none_of(allGoalTrackers, canSpread));
}

// The last jar may just have burst, or honey may be growing. The player still has to gather that honey.
bool LevelStoppingSystem::TryKeepReachedGoals() {
    const bool isHoneyComing = honeyGenerationData.honeyTilesBeingGenerated > 0;
    areGoalsKept = AreGoalsReachedForGood() || (GoalsAreReached() && !isHoneyComing);
    return areGoalsKept;
}

bool LevelStoppingSystem::ShouldStop() const {
    return std::any_of(stopConditions.begin(), stopConditions.end(),
                       [](const StopConditinon* stopCondition) { return stopCondition->IsSatisfied(); });
}

bool LevelStoppingSystem::IsBoardStable() const {
    return generatedTileStacksData.tileStacks.empty() && boardActivity.lockedCellStacks == 0 &&
           boardActivity.lockedTileStacks == 0;
}

bool LevelStoppingSystem::IsResultCertain() const {
    return IsBoardStable() && (!gatherings.IsAnyOnItsWay() || GoalsAreReached());
}

void LevelStoppingSystem::StopGame() {
    if (isStopped) return;
    isStopped = true;
    for (StopConditinon* stopCondition : stopConditions)
        if (stopCondition->IsSatisfied()) stoppingCause = stopCondition;
    gameplayController.StopGame();
}
