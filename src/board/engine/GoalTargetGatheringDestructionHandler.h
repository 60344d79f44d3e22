#pragma once

#include <vector>

#include "board/engine/DestructionHandler.h"
#include "board/engine/PresentationHandler.h"

class GoalObject;
class GoalTracker;

class GoalTargetGatheringPresentationHandler : public virtual PresentationHandler {
  public:
    // Flies the piece to the goal's counter. Calls onTileDestroyed when the tile has left its square.
    virtual void GatherOnDestruction(Tile& tile, Delegate<> onTileDestroyed) = 0;
    virtual void GatherOnDestruction(Cell& cell) = 0;
};

// Sends destroyed pieces to the level's goals, but no more than the goals still need.
class GoalTargetGatheringDestructionHandler : public DestructionHandler {
  public:
    explicit GoalTargetGatheringDestructionHandler(GameplayController& gameplayController);

    void Initialize() override;
    void Clear() override;
    bool TryTake(Tile& tile, const Delegate<>& onLeft) override;
    bool TryTakeCell(Cell& cell) override;

  private:
    struct Goal {
        GoalTracker* tracker;
        int pending = 0;  // taken in this frame, but not yet counted by the tracker
    };

    // Returns false if no goal needs the object.
    bool TryAssignToGoal(Ptr<GoalObject> object);

    GameplayController& gameplayController;
    Ptr<GoalTargetGatheringPresentationHandler> presentationHandler;
    std::vector<Goal> goals;
};
