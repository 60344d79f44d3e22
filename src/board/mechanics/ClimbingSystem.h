#pragma once

#include <algorithm>
#include <concepts>
#include <vector>

#include "board/engine/ActionUtilites.h"
#include "board/engine/BoardStabilityCalculator.h"
#include "board/mechanics/MechanicSystem.h"
#include "board/mechanics/MovementGroup.h"
#include "kit/Delegate.h"

// The base of systems that let creatures climb by one square after each move of the player. Once the board rests, each
// chain of creatures goes up together. The player has to wait until they have arrived.
template <class Creature, std::derived_from<KeyType> Key>
class ClimbingSystem : public MechanicSystem {
  public:
    enum class State { WaitingForUserMovement = 0, ProcessingMovement = 1, WaitingForMovementToFinish = 2 };

    void OnActivated() override { state = State::WaitingForUserMovement; }

    State CurrentState() const { return state; }
    // To be called when a move is counted. Does nothing if the creatures are still busy with the last one.
    void StartProcessing();

  protected:
    explicit ClimbingSystem(GameplayController& gameplayController)
        : MechanicSystem(gameplayController),
          boardStabilityCalculator(gameplayController.Shared<BoardStabilityCalculator>()) {}

    // To be called in each frame.
    void ProcessMovement();
    bool IsBoardStable() const { return IsBoardAtRest() && boardStabilityCalculator.CalculateIsStable(); }

    // Whether the creature on top of this square takes part this time.
    virtual bool DoesClimb(const CellStack& cellStack) const { return true; }
    // Asks the port to move the groups. It calls onMoveCompleted for each group, and then onCompleted.
    virtual void Move(const std::vector<MovementGroup>& groups, Delegate<const MovementGroup&> onMoveCompleted,
                      Delegate<> onCompleted) = 0;
    virtual void OnMovementFinished() {}

  private:
    bool IsClimber(Ptr<CellStack> cellStack) const {
        return cellStack && QueryUtilities::HasTileOnTop<Creature>(*cellStack) && DoesClimb(*cellStack);
    }
    bool IsAnyOnTop() const;
    std::vector<MovementGroup> DetermineGroups() const;
    static bool IsReadyToMove(const MovementGroup& group);
    void MoveAll();
    void Finish();

    BoardStabilityCalculator& boardStabilityCalculator;
    State state = State::WaitingForUserMovement;
    std::vector<MovementGroup> groups;  // those on their way
};

template <class Creature, std::derived_from<KeyType> Key>
void ClimbingSystem<Creature, Key>::StartProcessing() {
    if (state != State::WaitingForUserMovement) return;
    inputControlData.AddLockedBy<Key>();
    state = State::ProcessingMovement;
}

template <class Creature, std::derived_from<KeyType> Key>
void ClimbingSystem<Creature, Key>::ProcessMovement() {
    if (state != State::ProcessingMovement) return;
    if (!IsAnyOnTop()) {
        Finish();
        return;
    }
    if (!IsBoardStable()) return;
    stabilityData.wasStableLastChecked = false;
    groups = DetermineGroups();
    if (groups.empty())
        Finish();
    else if (std::all_of(groups.begin(), groups.end(), IsReadyToMove))
        MoveAll();
}

template <class Creature, std::derived_from<KeyType> Key>
bool ClimbingSystem<Creature, Key>::IsAnyOnTop() const {
    return std::any_of(gameBoard.ArrbitrayCellStackArray().begin(), gameBoard.ArrbitrayCellStackArray().end(),
                       [](const CellStack& cellStack) { return QueryUtilities::HasTileOnTop<Creature>(cellStack); });
}

// Finds each chain once, starting from its lowest climber. Creatures in a ring of portals have no lowest one and do not
// climb.
template <class Creature, std::derived_from<KeyType> Key>
std::vector<MovementGroup> ClimbingSystem<Creature, Key>::DetermineGroups() const {
    std::vector<MovementGroup> determined;
    for (CellStack& lowest : gameBoard.leftToRightTopDownCellStackArray) {
        if (!IsClimber(lowest) || IsClimber(Climbing::BottomOf(lowest, gameBoard))) continue;
        MovementGroup group;
        Ptr<CellStack> next = lowest;
        for (; IsClimber(next); next = Climbing::TopOf(*next, gameBoard)) {
            group.tileStacks.push_back(next->CurrentTileStack());
            group.squares.push_back(next);
        }
        if (!Climbing::CanMoveTo(next)) continue;
        group.topTileStack = next->CurrentTileStack();
        group.squares.push_back(next);
        determined.push_back(group);
    }
    return determined;
}

template <class Creature, std::derived_from<KeyType> Key>
bool ClimbingSystem<Creature, Key>::IsReadyToMove(const MovementGroup& group) {
    return QueryUtilities::IsFree(*group.topTileStack) &&
           std::all_of(group.tileStacks.begin(), group.tileStacks.end(),
                       [](Ptr<TileStack> tileStack) { return QueryUtilities::IsFree(*tileStack); });
}

template <class Creature, std::derived_from<KeyType> Key>
void ClimbingSystem<Creature, Key>::MoveAll() {
    state = State::WaitingForMovementToFinish;
    for (const MovementGroup& group : groups) {
        ActionUtilites::Lock<Key>(*group.topTileStack);
        for (Ptr<TileStack> tileStack : group.tileStacks) ActionUtilites::Lock<Key>(*tileStack);
    }
    Move(groups, Delegate<const MovementGroup&>(*this, [](const MovementGroup& group) { Climbing::Apply(group); }),
         Delegate<>(*this, [this] { Finish(); }));
}

template <class Creature, std::derived_from<KeyType> Key>
void ClimbingSystem<Creature, Key>::Finish() {
    state = State::WaitingForUserMovement;
    inputControlData.RemoveLockedBy<Key>();
    OnMovementFinished();
}
