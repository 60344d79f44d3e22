#pragma once

#include "board/engine/Keys.h"
#include "board/mechanics/ClimbingSystem.h"
#include "board/mechanics/LadyBugGenerationSystem.h"

// Lets the ladybugs climb after each move, and fly away where they can climb no further. A ladybug that was moved since
// the last climb stays where it is.
class LadyBugMovementSystem : public ClimbingSystem<LadyBug, LadyBugMovementKeyType> {
  public:
    explicit LadyBugMovementSystem(GameplayController& gameplayController);

    void Start() override { DeactivateIfDone(); }
    void Update(float dt) override;

  private:
    bool HasWork() const override { return CanLadyBugsAppear(gameplayController); }
    bool DoesClimb(const CellStack& cellStack) const override;
    void Move(const std::vector<MovementGroup>& groups, Delegate<const MovementGroup&> onMoveCompleted,
              Delegate<> onCompleted) override;
    void OnMovementFinished() override { UpdateInBoardLadyBugsPosition(); }

    void ProcessRemovableLadyBugs();
    std::vector<Ptr<LadyBug>> DetermineLadyBugsToRemove() const;
    bool HasReachedTop(const CellStack& cellStack) const;
    void Remove(const std::vector<Ptr<LadyBug>>& ladyBugs);
    void UpdateInBoardLadyBugsPosition();

    Ptr<LadyBugGenerationSystem> ladyBugGenerationSystem;
    Ptr<LadyBugPresentationHandlerPort> presentationHandlerPort;
    OrderedMap<const Tile*, IntVector2> inBoardLadyBugs;  // where each stood after the last movement
    bool isAlreadyProcessingRemovableLadyBugs = false;
};
