/*
 * Declares the ports that show rabbits, buoyants, butterflies, ladybugs, rivers and moles. Each
 * derives from Base, directly or through FlyingPort, and implements the interfaces that the rules
 * call. The movement calls differ in how they report: rabbits and buoyants for each movement,
 * climbers for each group and then for the whole, rivers only for the whole.
 */
#pragma once

#include "board/mechanics/BuoyantMovementSystem.h"
#include "board/mechanics/ButterflyBoardMovementSystem.h"
#include "board/mechanics/LadyBugGenerationSystem.h"
#include "board/mechanics/MoleSystem.h"
#include "board/mechanics/RabbitDestructionSystem.h"
#include "board/mechanics/RabbitHintSystem.h"
#include "board/mechanics/RabbitMovementSystem.h"
#include "board/mechanics/RiverMovementSystem.h"
#include "board/view/ports/FlyingPort.h"

class LadyBugElementPresenter;

// Whatever moves over the board by itself.

class RabbitPresentationHandlerImp : public Base,
                                     public RabbitMovementPresentationHandler,
                                     public RabbitDestructionPresentaionHandler,
                                     public RabbitHintPresentationHandler {
  public:
    void Move(const std::vector<RabbitMovementData>& movementsData,
              Delegate<const RabbitMovementData&> onCompleted) override;
    void Destroy(Rabbit& rabbit, Delegate<Rabbit&> onComplete) override;
    // Has no delegate, so the rules do not wait for the bounce.
    void Bounce(HedgeCell& hedgeCell) override;
};

class BuoyantMovementPortImp : public Base, public BuoyantMovementPort {
  public:
    void Move(const std::vector<SwimmingData<Buoyant>>& movementsData,
              Delegate<const SwimmingData<Buoyant>&> onCompleted) override;
};

class ButterflyMovementPresentationHandlerImp : public Base, public ButterflyMovementPresentationHandler {
  public:
    void Move(const std::vector<MovementGroup>& movementGroups, Delegate<const MovementGroup&> onMoveCompleted,
              Delegate<> onCompleted) override;
    void Describe(Fields& field) override;

  private:
    // Time for one step of the climb, the same for the climbers and for the stack that comes down.
    float movementDuration = 0;
};

// Joins two kinds of motion: climbing, timed by its own movementDuration, and flights to and from
// the board, which use the inherited effect target and movement settings.
class LadyBugPresentationHandler : public FlyingPort, public LadyBugPresentationHandlerPort {
  public:
    void Move(const std::vector<MovementGroup>& movementGroups, Delegate<const MovementGroup&> onMoveCompleted,
              Delegate<> onCompleted) override;
    void MoveToBoard(const Type& tileTypeToMove, CellStack& target, Delegate<> onPlacedAction) override;
    void RemoveLadyBugs(const std::vector<Ptr<LadyBug>>& ladyBugs, Delegate<> onRemoveCompleted) override;
    void Describe(Fields& field) override;

  private:
    float movementDuration = 0;
    // Needed by MoveToBoard and RemoveLadyBugs, but not by Move.
    Ref<LadyBugElementPresenter> ladyBugElementPresenter;
};

class RiverMovementPresentationHandlerImp : public Base, public RiverMovementPresentationHandler {
  public:
    void MoveRiverCells(const std::vector<Ptr<RiverCell>>& riverCells, Delegate<> onCompleted) override;
    void Describe(Fields& field) override;

  private:
    // Seconds for one river step, and also the wait before MoveRiverCells reports completion.
    float movementDuration = 0;
};

// Neither call takes a delegate, so the rules go on without waiting for the mole's animation.
class MolePresentationHandlerImp : public Base, public MolePresentationHandler {
  public:
    void HandleMoleMoved(Mole& mole, CellStack& destinationCellStack) override;
    void HandleMoleCaptured(Mole& mole, CellStack& sourceCellStack) override;
};
