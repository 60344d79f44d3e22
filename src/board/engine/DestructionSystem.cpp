/*
 * Carries out the destructions collected in destructionData and lists them in
 * destroyedObjectsData. Tiles go through two passes: Record marks and locks them all, then SendOff
 * offers each to the handlers in turn and falls back on the default presentation. When a tile has
 * left, OnTileLeft unlocks its stack and may destroy it. Cells and attachments follow after the
 * tiles and need no such callback.
 */
#include "board/engine/DestructionSystem.h"

#include <algorithm>

#include "board/engine/ActionUtilites.h"
#include "board/engine/ExplosionCreationSystem.h"
#include "board/engine/GameplayController.h"
#include "board/engine/GoalTargetGatheringDestructionHandler.h"
#include "board/engine/Keys.h"
#include "board/engine/Records.h"
#include "board/engine/TileRemoval.h"
#include "board/model/Cell.h"
#include "board/model/Tile.h"
#include "board/model/components/DestructionExtraInfo.h"

DestructionSystem::DestructionSystem(GameplayController& gameplayController)
    : GameplaySystem(gameplayController),
      destructionData(GetFrameData<DestructionData>()),
      destroyedObjectsData(GetFrameData<DestroyedObjectsData>()),
      presentationHandler(gameplayController.GetPresentationHandler<DefaultDestructionPresentationHandler>()) {
    SleepUnlessWritten(destructionData);
}

void DestructionSystem::Start() {
    explosionCreationSystem = gameplayController.GetSystem<ExplosionCreationSystem>();
    // The order matters, because the first handler that accepts a piece keeps it: goals come
    // before the mechanics. Mechanics add their handlers in the constructors of their systems, so
    // the list is read here and not in this constructor.
    destructionHandlers.push_back(
        &gameplayController.Memory().New<GoalTargetGatheringDestructionHandler>(gameplayController));
    for (DestructionHandler* handler : gameplayController.Shared<MechanicDestructionHandlers>())
        destructionHandlers.push_back(handler);
    for (DestructionHandler* handler : destructionHandlers) handler->Initialize();
}

void DestructionSystem::DestroyOnNextUpdate(Tile& tile) {
    toDestroyOnNextUpdate.push_back(&tile);
    SetBusy(true);
}

void DestructionSystem::Update(float dt) {
    // This comes before the loops over destructionData, so that tiles queued since the last update
    // are dealt with in this one.
    for (Tile* tile : toDestroyOnNextUpdate) UnlockAndDestroy(*tile, destructionData);
    toDestroyOnNextUpdate.clear();
    SetBusy(false);

    for (DestructionHandler* handler : destructionHandlers) handler->Clear();

    // All tiles are recorded before the first one is sent off, because onLeft may be called at
    // once. If tiles A and B of one stack are destroyed together, the callback of A still finds B
    // in leaving and keeps the stack locked. Each tile is taken out of leaving before SendOff, or
    // it would block its own callback.
    for (Ptr<Tile> tile : destructionData.tilesToDestroy) Record(*tile);
    while (!leaving.empty()) {
        Tile& next = *leaving.front();
        leaving.pop_front();
        SendOff(next);
    }

    for (Ptr<Cell> cell : destructionData.cellsToDestroy) Destroy(*cell);
    for (Ptr<HitableCellAttachment> attachment : destructionData.cellAttachmentsToDestroy) Destroy(*attachment);
}

void DestructionSystem::Record(Tile& tile) {
    TileStack& tileStack = *tile.Parent();
    if (tileStack.IsDestroyed()) return;
    // Keeps the square the tile was on. The component also marks the tile as recorded, which
    // OnTileLeft relies on.
    tile.AddComponent(gameplayController.Memory().New<TileDestructionExtraInfo>(tileStack.Parent()));
    destroyedObjectsData.tiles.push_back(tile);
    leaving.push_back(&tile);
    ActionUtilites::Lock<DestructionSystemKeyType>(tileStack);
}

void DestructionSystem::SendOff(Tile& tile) {
    // The stack is looked up now and not in the callback, since the tile may no longer belong to
    // it by then.
    const Delegate<> onLeft(*this, [this, &tileStack = *tile.Parent()] { OnTileLeft(tileStack); });
    for (DestructionHandler* handler : destructionHandlers)
        if (handler->TryTake(tile, onLeft)) return;
    presentationHandler->Destroy(tile, onLeft);
}

// The stack stays locked while another of its tiles still has to be sent off. This happens when the view calls back at
// once, or when a mechanic has taken a tile off the stack since the last frame.
void DestructionSystem::OnTileLeft(TileStack& tileStack) {
    const auto isFromHere = [&](Ptr<Tile> tile) { return tile->Parent() == Ptr(tileStack); };
    const auto isNotRecorded = [&](Ptr<Tile> tile) {
        return isFromHere(tile) && !tile->GetComponent<TileDestructionExtraInfo>();
    };
    if (std::ranges::any_of(leaving, isFromHere) || std::ranges::any_of(destructionData.tilesToDestroy, isNotRecorded))
        return;
    ActionUtilites::Unlock(tileStack);
    // A stack that still holds tiles stays on its square. One that an explosive is awaited on
    // stays too, even if it is empty.
    const bool isAwaited = explosionCreationSystem && explosionCreationSystem->IsAwaiting(tileStack);
    if (tileStack.IsDepleted() && !tileStack.IsDestroyed() && !isAwaited) tileStack.Destroy();
}

void DestructionSystem::Destroy(Cell& cell) {
    destroyedObjectsData.cells.push_back(cell);
    for (DestructionHandler* handler : destructionHandlers)
        if (handler->TryTakeCell(cell)) return;
    presentationHandler->Destroy(cell);
}

void DestructionSystem::Destroy(HitableCellAttachment& attachment) {
    if (!attachment.HasOwner()) return;
    // The presentation is told while the attachment is still on its square. The owner is stored in
    // a component before the removal, so that whoever reads the destroyed attachments can still
    // find the square.
    presentationHandler->Destroy(attachment);
    CellStack& owner = *attachment.Owner();
    attachment.AddComponent(gameplayController.Memory().New<AttachmentDestructionExtraInfo>(owner));
    owner.RemoveAttachment(attachment);
    destroyedObjectsData.attachments.push_back(attachment);
}
