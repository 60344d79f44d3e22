/*
 * Carries out the hits that were requested for tiles, floor cells and cell attachments. Each
 * Update first applies the delayed hits that have come due, then the new ones without a delay,
 * while new ones with a delay join a schedule. The ApplyHit overloads look at the target again,
 * because it may have changed since the hit was requested. They record what was struck or
 * destroyed in the frame's data, and a port shows the effect on a target that survives.
 */
#include "board/engine/HitApplyingSystem.h"

#include "board/engine/ActionUtilites.h"
#include "board/engine/GameplayController.h"
#include "board/engine/Keys.h"
#include "board/engine/Records.h"
#include "board/engine/TileRemoval.h"

namespace {

void Lock(const TileStackHitData& hit) { ActionUtilites::Lock<HitApplyingKeyType>(*hit.tileStack); }
void Lock(const CellStackHitData& hit) { ActionUtilites::Lock<HitApplyingKeyType>(*hit.cellStack); }
// Attachments take no lock. The empty overloads let Schedule treat all three kinds of hit alike.
void Lock(const CellAttachmentHitData&) {}

// If another system has taken over the target in the meantime, its lock stays.
void Unlock(const TileStackHitData& hit) { ActionUtilites::UnlockWithKey<HitApplyingKeyType>(*hit.tileStack); }
void Unlock(const CellStackHitData& hit) { ActionUtilites::UnlockWithKey<HitApplyingKeyType>(*hit.cellStack); }
void Unlock(const CellAttachmentHitData&) {}

}  // namespace

HitApplyingSystem::HitApplyingSystem(GameplayController& gameplayController)
    : GameplaySystem(gameplayController),
      generatedHitsData(GetFrameData<GeneratedHitsData>()),
      appliedHitsData(GetFrameData<AppliedHitsData>()),
      destructionData(GetFrameData<DestructionData>()),
      tileHittingPort(gameplayController.GetPresentationHandler<TileStackHitPresentationHandler>()),
      cellHittingPort(gameplayController.GetPresentationHandler<CellStackHitPresentationHandler>()),
      attachmentHittingPort(gameplayController.GetPresentationHandler<CellAttachmentHitPresentationHandler>()) {
    SleepUnlessWritten(generatedHitsData);
}

void HitApplyingSystem::Update(float dt) {
    // Runs before new hits are added, so the current dt is not taken off a delay that only starts
    // in this frame.
    tileStackHits.ApplyDue(*this, dt);
    cellStackHits.ApplyDue(*this, dt);
    attachmentHits.ApplyDue(*this, dt);

    for (const TileStackHitData& hit : generatedHitsData.tileStacksHitData) ApplyHit(hit);
    for (const auto& [delay, hit] : generatedHitsData.delayedTileStacksHitData)
        // A stack that a match has just emptied must stay free for the special piece that the match creates.
        if (!hit.tileStack->IsDepleted()) tileStackHits.Add(hit, delay);
    for (const CellStackHitData& hit : generatedHitsData.cellStacksHitData) ApplyHit(hit);
    for (const auto& [delay, hit] : generatedHitsData.delayedCellStacksHitData) cellStackHits.Add(hit, delay);
    for (const CellAttachmentHitData& hit : generatedHitsData.cellAttachmentsHitData) ApplyHit(hit);
    for (const auto& [delay, hit] : generatedHitsData.delayedcellAttachmentsHitData) attachmentHits.Add(hit, delay);

    // While a hit is waiting, the system must stay awake even if no new hits are written, or the
    // delays would stop running.
    SetBusy(!tileStackHits.IsEmpty() || !cellStackHits.IsEmpty() || !attachmentHits.IsEmpty());
}

template <class Hit>
void HitApplyingSystem::Schedule<Hit>::Add(const Hit& hit, float delay) {
    Lock(hit);
    waiting.push_back({hit, delay});
}

template <class Hit>
void HitApplyingSystem::Schedule<Hit>::ApplyDue(HitApplyingSystem& system, float dt) {
    // Due hits are copied out of the waiting list before any is applied. With a delay of 0.05 and
    // a dt of 0.02, about 0.03 and 0.01 are left after two calls, and the third applies the hit.
    due.clear();
    std::erase_if(waiting, [&](Entry& entry) {
        entry.delay -= dt;
        if (entry.delay > 0) return false;
        due.push_back(entry.hit);
        return true;
    });
    // A separate loop, so that all targets of this batch are unlocked before the first of its hits
    // takes effect.
    for (const Hit& hit : due) Unlock(hit);
    for (const Hit& hit : due) system.ApplyHit(hit);
}

// An earlier hit may have destroyed or emptied the stack, even in this same frame; the hit then
// lapses. The emptiness test also has to come before Top.
void HitApplyingSystem::ApplyHit(const TileStackHitData& hit) {
    const TileStack& tileStack = *hit.tileStack;
    if (tileStack.IsDestroyed() || tileStack.IsDepleted()) return;
    Tile& tile = tileStack.Top();
    if (!tile.DoesAcceptHit(hit.hitType, hit.hitCause)) return;

    tile.Hit(hit.hitType, hit.hitCause);
    appliedHitsData.tilesStartedBeingHit.push_back(tile);
    // A destroyed tile gets no hit effect and is never listed as finished here. For a surviving
    // tile, the callback adds it to the list when the effect ends, which may be in a later frame
    // than the start. It holds a reference to the tile, which must live until then.
    if (tile.IsDestroyed())
        MarkToDestroy(tile, destructionData);
    else
        tileHittingPort->ExecuteEffectOn(
            tile, Delegate<>(*this, [this, &tile] { appliedHitsData.tilesFinishedBeingHit.push_back(tile); }));
}

void HitApplyingSystem::ApplyHit(const CellStackHitData& hit) {
    CellStack& cellStack = *hit.cellStack;
    Cell& cell = cellStack.Top();
    if (cell.IsDestroyed() || !cell.DoesAcceptHit(hit.hitType)) return;

    cell.Hit();
    appliedHitsData.cellsStartedBeingHit.push_back(cell);
    if (!cell.IsDestroyed()) {
        cellHittingPort->ExecuteEffectOn(cellStack);
        return;
    }
    destructionData.cellsToDestroy.push_back(cell);
    // The cell leaves the stack at once, so a further hit in the same frame meets the cell beneath
    // it.
    cellStack.Pop();
}

// Attachments are not asked whether they accept the hit; only a destroyed one is passed over.
void HitApplyingSystem::ApplyHit(const CellAttachmentHitData& hit) {
    HitableCellAttachment& attachment = *hit.cellAttachment;
    if (attachment.IsDestroyed()) return;

    attachment.Hit();
    if (attachment.IsDestroyed())
        destructionData.cellAttachmentsToDestroy.push_back(attachment);
    else
        attachmentHittingPort->ExecuteEffectOn(attachment);
}
