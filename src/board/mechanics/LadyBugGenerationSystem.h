#pragma once

#include "board/engine/CreationController.h"
#include "board/engine/PresentationHandler.h"
#include "board/engine/RandomCellStackChooser.h"
#include "board/mechanics/FreeBeads.h"
#include "board/mechanics/MechanicSystem.h"
#include "board/mechanics/MovementGroup.h"
#include "board/model/kinds/Collectables.h"
#include "kit/Ordered.h"

class TileFactory;

class LadyBugPresentationHandlerPort : public virtual PresentationHandler {
  public:
    // Moves all groups at once. Calls onMoveCompleted for each group, and then onCompleted.
    virtual void Move(const std::vector<MovementGroup>& movementGroups, Delegate<const MovementGroup&> onMoveCompleted,
                      Delegate<> onCompleted) = 0;
    // A new ladybug flies in and lands on the square.
    virtual void MoveToBoard(const Type& tileTypeToMove, CellStack& target, Delegate<> onPlacedAction) = 0;
    virtual void RemoveLadyBugs(const std::vector<Ptr<LadyBug>>& ladyBugs, Delegate<> onRemoveCompleted) = 0;
};

// Whether the level has any ladybugs now or may get some.
bool CanLadyBugsAppear(const GameplayController& gameplayController);

// Replaces beads with new ladybugs after the player's moves, until the level has had as many as it wants.
class LadyBugGenerationSystem : public MechanicSystem {
  public:
    explicit LadyBugGenerationSystem(GameplayController& gameplayController);

    void Update(float dt) override;

    // If the level wants no ladybugs, the system switches itself off.
    void SetInBoardData(int newInLevelMax, int newInBoardMax);
    void SetShouldGenerateForNextTurn(bool shouldGenerate) { shouldGenerateLadyBugs = shouldGenerate; }
    void ReduceInBoardCount() { --currentInBoardCount; }
    void IncreaseGatheredLadyBugsCount() {
        ++gatheredLadyBugsCount;
        --levelStartInBoardMax;
    }

  private:
    static constexpr int Unknown = -1;

    bool HasWork() const override { return inLevelMax != 0; }
    int CountToCreate() const;
    void TryGenerateLadyBugs();
    void Place(CellStack& cellStack);
    void TryUnlockInput();

    TileFactory& tileFactory;
    CreationController& creationController;
    RandomCellStackChooser& randomCellStackChooser;
    FreeBeads& freeBeads;
    Ptr<LadyBugPresentationHandlerPort> presentationHandlerPort;
    OrderedSet<Ptr<CellStack>> forbiddenCellStacks;
    int inLevelMax = Unknown;
    int inBoardMax = 0;
    int levelStartInBoardMax = 0;  // how many the level started with, minus those gathered since
    int currentInBoardCount = 0;
    int gatheredLadyBugsCount = 0;
    int pendingLadyBugsToCreate = 0;  // on their way
    bool shouldGenerateLadyBugs = false;
};
