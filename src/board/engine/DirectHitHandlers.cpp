/*
 * Turns the records of matches, explosions, rainbows, power-ups, rockets and beach balls into
 * direct hits. Each handler reads its own data, opens a hit group and passes the squares to
 * HitGenerationSystem with the matching cause, and with a delay where the record has one. Matches
 * and explosions open one group per entry, while the other handlers put everything into a single
 * group.
 */
#include "board/engine/DirectHitHandlers.h"

#include "board/engine/ExplosionActivationGatheringSystem.h"
#include "board/engine/HitColors.h"
#include "board/engine/HitGenerationSystem.h"
#include "board/engine/QueryUtilities.h"
#include "board/model/kinds/Explosives.h"

// Only the side hits of a match carry its colour.
void MatchDirectHitHandler::GenerateHits(HitGenerationSystem& hits) {
    for (const Match& match : data.data) {
        // Two matches recorded together form two groups, so their hits are kept apart.
        hits.BeginHitGroup();
        for (Ptr<TileStack> tileStack : match.tileStacks)
            hits.TryGenerateHits(tileStack->Parent(), MatchHitCause(TileColor::None), HitType::Direct);
    }
}

void ExplosionDirectHitHandler::GenerateHits(HitGenerationSystem& hits) {
    for (const SingleExplosionHitData& explosion : data.explosionsHitData) {
        hits.BeginHitGroup();
        for (const auto& [cellStack, delay] : explosion.hitsData)
            hits.TryGenerateHits(cellStack, ExplosionHitCause, HitType::Direct, delay);
    }
}

void RainbowDirectHitHandler::GenerateHits(HitGenerationSystem& hits) {
    const HitCause hitCause = RainbowHitCause(ExtractRainbowColor(data));
    hits.BeginHitGroup();
    // The record may name stacks that have been destroyed since. They are skipped before their
    // parent square is asked for.
    for (Ptr<TileStack> tileStack : data.tileStackHits)
        if (!tileStack->IsDestroyed()) hits.TryGenerateHits(tileStack->Parent(), hitCause, HitType::Direct);
    // The squares of activated rainbows get a hit on the cell stack alone, through a different
    // call than the other squares here.
    for (Ptr<CellStack> cellStack : data.activatedRainbowCellStacks)
        hits.TryGenerateCellStackHit(*cellStack, hitCause, HitType::Direct);
    for (const auto& [cellStack, delay] : data.delayedCellStackHits)
        hits.TryGenerateHits(cellStack, hitCause, HitType::Direct, delay);
}

void PowerUpDirectHitHandler::GenerateHits(HitGenerationSystem& hits) {
    hits.BeginHitGroup();
    for (Ptr<CellStack> cellStack : data.affectedCellStacks)
        hits.TryGenerateHits(cellStack, PowerUpHitCause, HitType::Direct);
}

RocketBoxDirectHitHandler::RocketBoxDirectHitHandler(GameplayController& gameplayController)
    : HitHandler(gameplayController),
      explosionActivationGatheringSystem(gameplayController.GetSystem<ExplosionActivationGatheringSystem>()) {}

void RocketBoxDirectHitHandler::GenerateHits(HitGenerationSystem& hits) {
    hits.BeginHitGroup();
    for (Ptr<CellStack> cellStack : data.cellStacks) {
        const Ptr<TileStack> tileStack = cellStack->CurrentTileStack();
        // If there is a tile stack, it decides alone: it must hold a tile and be free, and a lock
        // on the square is not looked at. An emptied stack that is still on its square therefore
        // blocks the hit. Without a stack, the square itself must be free.
        const bool canBeHit = tileStack ? !tileStack->IsDepleted() && QueryUtilities::IsFree(*tileStack)
                                        : QueryUtilities::IsFree(*cellStack);
        if (!canBeHit) continue;
        // The explosive is queued for activation instead of being hit, so a square gets one or the
        // other, not both.
        if (QueryUtilities::HasTileOnTop<ExplosiveTile>(tileStack))
            explosionActivationGatheringSystem->Enqueue(*tileStack);
        else
            hits.TryGenerateHits(cellStack, RocketBoxHitCause, HitType::Direct);
    }
}

void BeachBallDirectHitHandler::GenerateHits(HitGenerationSystem& hits) {
    hits.BeginHitGroup();
    for (const auto& [cellStack, delay] : data.delayedCellStackHits)
        hits.TryGenerateHits(cellStack, BeachBallHitCause, HitType::Direct, delay);
}

void GeneralDirectHitHandler::GenerateHits(HitGenerationSystem& hits) {
    hits.BeginHitGroup();
    for (Ptr<CellStack> cellStack : data.cellStacksToHit)
        hits.TryGenerateHits(cellStack, GeneralHitCause, HitType::Direct);
}
