#pragma once

#include <algorithm>
#include <concepts>
#include <vector>

#include "board/engine/ActionUtilites.h"
#include "board/mechanics/MechanicSystem.h"
#include "board/mechanics/RiverCells.h"
#include "kit/Delegate.h"

template <class Swimmer>
struct SwimmingData {
    Ptr<Swimmer> swimmer;
    Ptr<RiverCell> target;
};

// The base of systems that let animals swim. An animal that has waited for two moves of the player swims to a random
// square of still water, and changes places with whatever is there.
template <class Swimmer, std::derived_from<KeyType> Key>
class SwimmingSystem : public MechanicSystem {
  public:
    using MovementData = SwimmingData<Swimmer>;

    static constexpr int TURNS_TO_WAIT_BEFORE_MOVE = 2;

  protected:
    explicit SwimmingSystem(GameplayController& gameplayController)
        : MechanicSystem(gameplayController), riverCells(gameplayController.Shared<RiverCells>()) {}

    // To be called when a move is counted.
    void MoveSwimmers(const std::vector<Ptr<Swimmer>>& swimmers);
    // Asks the port to move the animals. It calls onCompleted for each of them.
    virtual void Move(const std::vector<MovementData>& movementData, Delegate<const MovementData&> onCompleted) = 0;

  private:
    static bool HasWaited(const Swimmer& swimmer) { return swimmer.TurnsWaited() >= TURNS_TO_WAIT_BEFORE_MOVE; }
    bool MustMove(const Swimmer& swimmer) const;
    static bool IsTarget(const CellStack& cellStack);
    static void Arrive(const MovementData& movement);

    RiverCells& riverCells;
    std::vector<MovementData> movementData;
};

template <class Swimmer, std::derived_from<KeyType> Key>
void SwimmingSystem<Swimmer, Key>::MoveSwimmers(const std::vector<Ptr<Swimmer>>& swimmers) {
    std::vector<Ptr<Swimmer>> toMove;
    for (Ptr<Swimmer> swimmer : swimmers) {
        swimmer->IncrementWaitingTurns();
        if (MustMove(*swimmer)) toMove.push_back(swimmer);
    }
    if (toMove.empty()) return;

    const std::vector<Ptr<RiverCell>> targets = riverCells.FindAvailable(IsTarget);
    movementData.clear();
    for (std::size_t i = 0; i < std::min(toMove.size(), targets.size()); ++i) {
        movementData.push_back({toMove[i], targets[i]});
        ActionUtilites::Lock<Key>(*toMove[i]->Parent());
        ActionUtilites::Lock<Key>(*targets[i]->Parent());
    }
    Move(movementData, Delegate<const MovementData&>(*this, [](const MovementData& movement) { Arrive(movement); }));
}

template <class Swimmer, std::derived_from<KeyType> Key>
bool SwimmingSystem<Swimmer, Key>::MustMove(const Swimmer& swimmer) const {
    const TileStack& tileStack = *swimmer.Parent();
    return HasWaited(swimmer) && QueryUtilities::IsFullyFree(tileStack) &&
           !QueryUtilities::IsGoingToBeHit(*tileStack.Parent(), gameBoard.GetCellStackBoard());
}

// The square of another animal is a target, too, if that animal is about to leave it.
template <class Swimmer, std::derived_from<KeyType> Key>
bool SwimmingSystem<Swimmer, Key>::IsTarget(const CellStack& cellStack) {
    const Ptr<Swimmer> there = QueryUtilities::FindTile<Swimmer>(cellStack);
    return !As<RiverCell>(cellStack.Top())->NextRiverCell() && (!there || HasWaited(*there));
}

template <class Swimmer, std::derived_from<KeyType> Key>
void SwimmingSystem<Swimmer, Key>::Arrive(const MovementData& movement) {
    TileStack& tileStack = *movement.swimmer->Parent();
    CellStack& target = *movement.target->Parent();
    ActionUtilites::Unlock(target);
    if (!tileStack.Parent()) return;  // it was destroyed on its way
    CellStack& origin = *tileStack.Parent();
    ActionUtilites::SwapTileStacksOf(origin, target);
    // Another system may have locked the animal on its way, together with the square that it leaves. That lock is
    // released. A lock with this system's own key stays, as another animal is on its way there.
    if (!QueryUtilities::IsLockedBy<Key>(origin)) ActionUtilites::Unlock(origin);
    movement.swimmer->ResetWaiting();
    ActionUtilites::Unlock(tileStack);
}
