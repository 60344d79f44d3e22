#pragma once

#include "board/engine/Keys.h"
#include "board/engine/PresentationHandler.h"
#include "board/engine/TileSourceGenerationCondition.h"
#include "board/mechanics/ClimbingSystem.h"
#include "board/model/kinds/Collectables.h"

class ButterflyMovementPresentationHandler : public virtual PresentationHandler {
  public:
    // All groups at once. Answers for each group, and then once for all.
    virtual void Move(const std::vector<MovementGroup>& movementGroups, Delegate<const MovementGroup&> onMoveCompleted,
                      Delegate<> onCompleted) = 0;
};

// Lets the butterflies climb after each move.
class ButterflyBoardMovementSystem : public ClimbingSystem<Butterfly, ButterflyMovementKeyType> {
  public:
    explicit ButterflyBoardMovementSystem(GameplayController& gameplayController);

    void OnActivated() override;
    void Update(float dt) override;

    // In the frame after a movement, also when nobody could climb.
    bool JustFinishedButterflyMovement() const { return justFinishedButterflyMovement; }

  private:
    bool HasWork() const override { return QueryUtilities::CanAppear<Butterfly>(gameBoard); }
    void Move(const std::vector<MovementGroup>& groups, Delegate<const MovementGroup&> onMoveCompleted,
              Delegate<> onCompleted) override;
    void OnMovementFinished() override { justFinishedButterflyMovement = true; }

    Ptr<ButterflyMovementPresentationHandler> presentationHandler;
    bool justFinishedButterflyMovement = false;
};

// Starts them as soon as a move is counted, so that the player waits from then on.
class ButterflyBoardMovementStateDeterminer : public MechanicSystem {
  public:
    explicit ButterflyBoardMovementStateDeterminer(GameplayController& gameplayController);

    void Start() override { movementSystem = gameplayController.GetSystem<ButterflyBoardMovementSystem>(); }
    void Update(float dt) override;

  private:
    bool HasWork() const override { return QueryUtilities::CanAppear<Butterfly>(gameBoard); }

    Ptr<ButterflyBoardMovementSystem> movementSystem;
};

// New butterflies come once after each movement, onto empty squares and in place of what gives way to them.
class ButterflyTileSourceGenerationCondition : public TileSourceGenerationCondition {
  public:
    bool IsSatisfied(const CellStack& cellStack, GameplayController& gameplayController) const override;
};
