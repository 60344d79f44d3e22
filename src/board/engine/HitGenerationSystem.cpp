/*
 * Turns the frame's records into requests for hits. Start lines up the handlers, and Update lets
 * each of them call the TryGenerate methods, which drop hits that cannot land and write the rest
 * to the immediate or the delayed lists. Handlers share the current hit group, so each has to call
 * BeginHitGroup before a new set of hits, or tiles struck by the previous set would be passed
 * over.
 */
#include "board/engine/HitGenerationSystem.h"

#include <algorithm>

#include "board/engine/DirectHitHandlers.h"
#include "board/engine/Records.h"
#include "board/engine/SideHitHandlers.h"
#include "board/engine/TileRemoval.h"
#include "board/model/CoreGameplayLogTag.h"
#include "board/model/components/HitProperties.h"
#include "foundation/base/DebugPro.h"

namespace {

// The emptiness test has to come before Top. Any type other than Direct is judged as a side hit.
bool DoesTakeHit(const TileStack& tileStack, HitType hitType) {
    if (tileStack.IsDestroyed() || tileStack.IsDepleted()) return false;
    const TileHitProperties& properties = *tileStack.Top().componentCache.tileHitProperties;
    return hitType == HitType::Direct ? properties.AcceptsDirectHit() : properties.AcceptsSideHit();
}

// The floor is open if no tile lies on it, or if a single tile does that passes hits on. Two or
// more tiles always shield it.
bool LetsHitsThrough(Ptr<TileStack> tileStack) {
    if (!tileStack || tileStack->IsDepleted()) return true;
    return tileStack->Stack().size() == 1 && tileStack->Top().componentCache.tileHitProperties->PropagatesHitToCell();
}

}  // namespace

HitGenerationSystem::HitGenerationSystem(GameplayController& gameplayController)
    : GameplaySystem(gameplayController),
      generatedHitsData(GetFrameData<GeneratedHitsData>()),
      ropeHitGenerator(gameplayController) {
    // Sleeps until one of the records that Add registers is written.
    SetBusy(false);
}

// The order of the handlers is the order in which their hits are applied.
void HitGenerationSystem::Start() {
    Add<MatchDirectHitHandler>();
    Add<ExplosionDirectHitHandler>();
    Add<RainbowDirectHitHandler>();
    Add<PowerUpDirectHitHandler>();
    Add<RocketBoxDirectHitHandler>();
    // The mechanics' handlers are copied into the list here, once, so one that is added after
    // Start would not run.
    for (MechanicHitGenerator* handler : gameplayController.Shared<MechanicHitHandlers>()) Add(*handler);
    Add<BeachBallDirectHitHandler>();
    Add<GeneralDirectHitHandler>();
    Add(ropeHitGenerator);
    Add<MatchSideHitHandler>();
    Add<RainbowSideHitHandler>();
}

template <class Handler>
void HitGenerationSystem::Add() {
    Add(gameplayController.Memory().New<Handler>(gameplayController));
}

void HitGenerationSystem::Add(MechanicHitGenerator& handler) {
    hitHandlers.push_back(&handler);
    WakeWhenWritten(handler.source);
}

// One written record wakes the system and then all handlers run, so a handler must cope with its
// own record being empty.
void HitGenerationSystem::Update(float dt) {
    for (MechanicHitGenerator* handler : hitHandlers) handler->GenerateHits(*this);
}

void HitGenerationSystem::BeginHitGroup() {
    hitGroup.clear();
    ropeHitGenerator.OnHitGroupBegan();
}

void HitGenerationSystem::TryGenerateHits(Ptr<CellStack> cellStack, HitCause hitCause, HitType hitType, Delay delay) {
    if (!cellStack) {
        DebugPro::LogError<CoreGameplayLogTag>("CellStack for hitting is null");
        return;
    }
    // Both calls only record hits, so the floor is judged with the tile still in place: a tile
    // that this hit will destroy shields the floor all the same.
    TryGenerateCellStackHit(*cellStack, hitCause, hitType, delay);
    if (cellStack->HasTileStack()) TryGenerateTileStackHit(*cellStack->CurrentTileStack(), hitCause, hitType, delay);
}

void HitGenerationSystem::TryGenerateTileStackHit(TileStack& tileStack, HitCause hitCause, HitType hitType,
                                                  Delay delay) {
    // The group remembers the stack of the whole tile, so a blast over three squares of one large
    // tile yields one hit. Acceptance is tested first, so that a refused hit does not use up the
    // tile's turn in the group.
    if (!DoesTakeHit(tileStack, hitType) || !IsNewInHitGroup(*WholeOf(tileStack.Top()).Parent())) return;
    const TileStackHitData hit{tileStack, hitCause, hitType};
    // Tests whether a delay was given, not its value: a delay of 0 goes to the delayed list.
    if (delay)
        generatedHitsData.delayedTileStacksHitData.push_back({*delay, hit});
    else
        generatedHitsData.tileStacksHitData.push_back(hit);
}

bool HitGenerationSystem::IsNewInHitGroup(const TileStack& tileStack) {
    if (std::find(hitGroup.begin(), hitGroup.end(), &tileStack) != hitGroup.end()) return false;
    hitGroup.push_back(&tileStack);
    return true;
}

// The hit group is not consulted here, so a floor that is requested twice in one group is hit
// twice.
void HitGenerationSystem::TryGenerateCellStackHit(CellStack& cellStack, HitCause hitCause, HitType hitType,
                                                  Delay delay) {
    if (!LetsHitsThrough(cellStack.CurrentTileStack())) return;
    const CellStackHitData hit{cellStack, hitType};
    if (delay)
        generatedHitsData.delayedCellStacksHitData.push_back({*delay, hit});
    else
        generatedHitsData.cellStacksHitData.push_back(hit);

    // Ropes are reached only by direct hits that got through to the floor, and not by those with
    // ExplosionHitCause. They take over the same delay.
    if (hitType == HitType::Direct && hitCause != ExplosionHitCause)
        ropeHitGenerator.HitRopesAround(cellStack, *this, delay);
}

void HitGenerationSystem::TryGenerateAttachmentHit(HitableCellAttachment& attachment, Delay delay) {
    if (attachment.IsDestroyed()) return;
    if (delay)
        generatedHitsData.delayedcellAttachmentsHitData.push_back({*delay, {attachment}});
    else
        generatedHitsData.cellAttachmentsHitData.push_back({attachment});
}

// Skips the shield test and leaves the ropes around the square alone.
void HitGenerationSystem::ForceGenerateCellStackHitFor(CellStack& cellStack) {
    generatedHitsData.cellStacksHitData.push_back({cellStack, HitType::Direct});
}
