/*
 * Walks the cat along its path, spending one queued action per step. Update looks up the next path
 * cell and waits until its square is free, and TakeStepTo locks both squares and chooses between
 * walking, eating and striking. The port's callbacks release the locks and update the board, and
 * only then can the next action start.
 */
#include "board/mechanics/CatManagementSystem.h"

#include <fmt/format.h>

#include "board/engine/ActionUtilites.h"
#include "board/engine/GeneralHitActivatingSystem.h"
#include "board/engine/Keys.h"
#include "board/mechanics/CatColoredBeadTargetGatheringDestructionHandler.h"
#include "board/model/CoreGameplayLogTag.h"
#include "foundation/base/DebugPro.h"

CatManagementSystem::CatManagementSystem(GameplayController& gameplayController)
    : MechanicSystem(gameplayController),
      generalHitActivatingSystem(gameplayController.GetSystem<GeneralHitActivatingSystem>()),
      port(gameplayController.GetPresentationHandler<CatManagementSystemPort>()),
      managedCat(QueryUtilities::FindFirstTileInBoard<Cat>(gameBoard)) {
    // Without a cat the gathering handler is not registered either.
    if (!managedCat) return;
    currentPathCell = QueryUtilities::FindCell<CatPathCell>(CatSquare());
    gameplayController.Shared<MechanicDestructionHandlers>().Add<CatColoredBeadTargetGatheringDestructionHandler>();
}

void CatManagementSystem::EnequeAction() { ++enqueuedActions; }

void CatManagementSystem::Update(float dt) {
    // Actions that arrive during a step pile up. Three beads gathered meanwhile are worked off as
    // three separate steps.
    if (!managedCat || enqueuedActions == 0 || isExecutingAnAction) return;
    const Ptr<CatPathCell> next = currentPathCell ? currentPathCell->NextCell() : nullptr;
    if (!next) {
        DebugPro::LogError<CoreGameplayLogTag>(fmt::format("The cat's path ends without food at column {}, row {}",
                                                           CatSquare().Position().x, CatSquare().Position().y));
        // Clears managedCat, so the error is logged once and not in each frame.
        EndWalk();
        return;
    }
    // If the square is busy, the action stays in the queue and is tried again in a later update.
    if (QueryUtilities::IsFullyFree(*next->Parent())) TakeStepTo(*next->Parent());
}

void CatManagementSystem::TakeStepTo(CellStack& target) {
    isExecutingAnAction = true;
    --enqueuedActions;
    ActionUtilites::FullyLock<CatManagementKeyType>(CatSquare());
    ActionUtilites::FullyLock<CatManagementKeyType>(target);
    // The order matters: food is looked for only if the square holds something that cannot be
    // swapped.
    if (!QueryUtilities::HasAnyTile(target) || QueryUtilities::IsSwappable(target))
        Walk(target);
    else if (const Ptr<CatFood> food = As<CatFood>(QueryUtilities::TopTile(target)))
        Eat(*food, target);
    else
        Strike(target);
}

void CatManagementSystem::Walk(CellStack& target) {
    port->SwapCat(*managedCat, target, Delegate<>(*this, [this, &target] {
        // The square is kept before the swap, since CatSquare follows the cat. For the same reason
        // FinishStep runs first: after the swap it would take the target for the cat's square and
        // leave the start locked.
        CellStack& start = CatSquare();
        FinishStep(target);
        currentPathCell = currentPathCell->NextCell();
        ActionUtilites::SwapTileStacksOf(start, target);
    }));
}

void CatManagementSystem::Eat(CatFood& food, CellStack& target) {
    port->MoveCatToFood(*managedCat, food, Delegate<>(*this, [this, &food, &target] {
        CellStack& start = CatSquare();
        FinishStep(target);
        ActionUtilites::SwapTileStacksOf(start, target);
        // After the swap the food stands on the square that the cat has left, and is destroyed
        // there.
        UnlockAndDestroy(food, destructionData);
        EndWalk();
    }));
}

// Leaves currentPathCell alone, so the next action aims at the same square. A blocker that is gone
// after two strikes uses up two actions before the cat can step on.
void CatManagementSystem::Strike(CellStack& target) {
    port->Hit(*managedCat, target,
              Delegate<>(*this, [this, &target] { generalHitActivatingSystem->ActivateHit(target); }),
              Delegate<>(*this, [this, &target] { FinishStep(target); }));
}

// The tile that the cat has struck may already be leaving the board. It then stays locked by the system that removes
// it.
void CatManagementSystem::FinishStep(CellStack& target) {
    ActionUtilites::FullyUnlock(CatSquare());
    ActionUtilites::UnlockWithKey<CatManagementKeyType>(target);
    if (target.HasTileStack()) ActionUtilites::UnlockWithKey<CatManagementKeyType>(*target.CurrentTileStack());
    isExecutingAnAction = false;
}

// From here on IsActive is false, and actions still in the queue are dropped. Callers must be done
// with CatSquare, which dereferences managedCat.
void CatManagementSystem::EndWalk() {
    managedCat = nullptr;
    DeactivateIfDone();
}
