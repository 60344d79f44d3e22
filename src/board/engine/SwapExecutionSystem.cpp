/*
 * Carries out the requested swaps in two stages. Update checks each request, locks both squares
 * and hands them to the view; the completion callback then exchanges the tile stacks on the board,
 * unlocks the squares and adds the pair to executedSwapsData. That list is also read here, so a
 * square still in it cannot enter another swap. CanSwap asks more of the origin than of the
 * destination, which may be empty.
 */
#include "board/engine/SwapExecutionSystem.h"

#include "board/engine/ActionUtilites.h"
#include "board/engine/BoardBlockageController.h"
#include "board/engine/GameplayController.h"
#include "board/engine/Keys.h"
#include "board/engine/QueryUtilities.h"
#include "board/engine/Records.h"
#include "board/engine/SwappingPresentationHandler.h"

SwapExecutionSystem::SwapExecutionSystem(GameplayController& gameplayController)
    : GameplaySystem(gameplayController),
      gameBoard(gameplayController.GetGameBoard()),
      boardBlockageController(gameplayController.Shared<BoardBlockageController>()),
      requestedSwapsData(GetFrameData<RequestedSwapsData>()),
      executedSwapsData(GetFrameData<ExecutedSwapsData>()),
      presentationHandler(gameplayController.GetPresentationHandler<SwappingPresentationHandler>()) {
    SleepUnlessWritten(requestedSwapsData);
}

void SwapExecutionSystem::Update(float dt) {
    for (const auto& [target, direction] : requestedSwapsData.data) {
        if (target->IsDestroyed()) continue;
        CellStack& origin = *target->Parent();
        // CanSwap is asked anew for each request, since an earlier one in this loop may have
        // locked a shared square. With A to B and then B to C, the first locks B and the second is
        // dropped.
        if (origin.CurrentTileStack() != target || !CanSwap(origin, direction)) continue;

        // CanSwap has already ruled out a missing neighbour, so the result can be dereferenced.
        CellStack& destination = *gameBoard.DirectionalCellStackOf(origin.Position(), direction);
        // Both locks must be in place before the view is called, as its callback is what releases
        // them.
        ActionUtilites::FullyLock<SwapExecutionKeyType>(origin);
        ActionUtilites::FullyLock<SwapExecutionKeyType>(destination);
        presentationHandler->HandleSwap(origin, destination, Delegate<>(*this, [this, &origin, &destination] {
                                            OnSwapCompleted(origin, destination);
                                        }));
    }
}

bool SwapExecutionSystem::CanSwap(CellStack& origin, Direction direction) const {
    const Ptr<CellStack> destination = gameBoard.DirectionalCellStackOf(origin.Position(), direction);
    return destination && !boardBlockageController.IsBlocked(origin, direction) && origin.HasTileStack() &&
           IsValidForSwapping(origin) && CanReceive(*destination);
}

bool SwapExecutionSystem::IsValidForSwapping(const CellStack& cellStack) const {
    // The square must have a tile stack, because the last line dereferences it. Both callers check
    // HasTileStack first.
    if (!QueryUtilities::IsFullyFree(cellStack)) return false;
    for (const auto& [origin, destination] : executedSwapsData.data)
        if (origin.Get() == &cellStack || destination.Get() == &cellStack) return false;
    return cellStack.CurrentTileStack()->IsDepleted() || QueryUtilities::IsSwappable(cellStack);
}

bool SwapExecutionSystem::CanReceive(const CellStack& destination) const {
    if (!destination.Top().CanContainTile()) return false;
    return destination.HasTileStack() ? IsValidForSwapping(destination) : QueryUtilities::IsFree(destination);
}

void SwapExecutionSystem::OnSwapCompleted(CellStack& origin, CellStack& destination) {
    const bool isStillThere = origin.HasTileStack();  // it may have been destroyed on the way
    if (isStillThere) ActionUtilites::SwapTileStacksOf(origin, destination);
    ActionUtilites::FullyUnlock(origin);
    ActionUtilites::FullyUnlock(destination);  // last, so that a special piece is made where the player's tile landed
    // A swap whose stack has vanished is not recorded, though its squares are still unlocked
    // above.
    if (isStillThere) executedSwapsData.data.push_back({origin, destination});
}
