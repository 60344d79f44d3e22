#pragma once

#include "board/engine/Keys.h"
#include "board/engine/PresentationHandler.h"
#include "board/engine/TileSourceGenerationCondition.h"
#include "board/mechanics/ClimbingSystem.h"
#include "board/model/kinds/Collectables.h"

class ButterflyMovementPresentationHandler : public virtual PresentationHandler {
  public:
    // Moves all groups at once. Calls onMoveCompleted for each group, and then onCompleted.
    virtual void Move(const std::vector<MovementGroup>& movementGroups, Delegate<const MovementGroup&> onMoveCompleted,
                      Delegate<> onCompleted) = 0;
};

// Lets the butterflies climb after each move.
class ButterflyBoardMovementSystem : public ClimbingSystem<Butterfly, ButterflyMovementKeyType> {
  public:
    explicit ButterflyBoardMovementSystem(GameplayController& gameplayController);

    void OnActivated() override;
    void Update(float dt) override;

    // True in the frame after a movement, even if no butterfly could climb.
    bool JustFinishedButterflyMovement() const { return justFinishedButterflyMovement; }

  private:
    bool HasWork() const override { return QueryUtilities::CanAppear<Butterfly>(gameBoard); }
    void Move(const std::vector<MovementGroup>& groups, Delegate<const MovementGroup&> onMoveCompleted,
              Delegate<> onCompleted) override;
    void OnMovementFinished() override { justFinishedButterflyMovement = true; }

    Ptr<ButterflyMovementPresentationHandler> presentationHandler;
    bool justFinishedButterflyMovement = false;
};

// Starts the butterflies as soon as a move is counted, so that the player has to wait from then on.
class ButterflyBoardMovementStateDeterminer : public MechanicSystem {
  public:
    explicit ButterflyBoardMovementStateDeterminer(GameplayController& gameplayController);

    void Start() override { movementSystem = gameplayController.GetSystem<ButterflyBoardMovementSystem>(); }
    void Update(float dt) override;

  private:
    bool HasWork() const override { return QueryUtilities::CanAppear<Butterfly>(gameBoard); }

    Ptr<ButterflyBoardMovementSystem> movementSystem;
};

// New butterflies come once after each movement. They appear on empty squares, or in place of tiles that give way to
// butterflies.
class ButterflyTileSourceGenerationCondition : public TileSourceGenerationCondition {
  public:
    bool IsSatisfied(const CellStack& cellStack, GameplayController& gameplayController) const override;
};
