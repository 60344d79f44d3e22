/*
 * Collects the four neighbours of everything that was hit directly, then hits the collected
 * squares as one group with a common cause. Matches are handled one by one, whereas all rainbow
 * hits of a frame share a single group.
 */
#include "board/engine/SideHitHandlers.h"

#include "board/engine/HitColors.h"
#include "board/engine/HitGenerationSystem.h"
#include "board/model/Tile.h"
#include "board/model/components/HitProperties.h"

void SideHitHandler::GatherSidesOf(const TileStack& tileStack) {
    // Must come before the call to Top, which needs a tile in the stack.
    if (tileStack.IsDestroyed() || tileStack.IsDepleted()) return;
    if (!tileStack.Top().componentCache.tileHitProperties->SuppressesHitToSideHit()) GatherSidesOf(*tileStack.Parent());
}

void SideHitHandler::GatherSidesOf(const CellStack& cellStack) {
    for (Direction direction : {Direction::Down, Direction::Up, Direction::Left, Direction::Right})
        if (const Ptr<CellStack> side = cellStackBoard.DirectionalElementOf(cellStack.Position(), direction))
            sideCellStacks.insert(side);
}

void SideHitHandler::HitGathered(HitGenerationSystem& hits, HitCause hitCause) {
    hits.BeginHitGroup();
    // Squares of the match itself are not filtered out: a row of three well inside a full board
    // gathers 8 squares around it and its own 3.
    for (Ptr<CellStack> cellStack : sideCellStacks) hits.TryGenerateHits(cellStack, hitCause, HitType::Side);
    sideCellStacks.clear();
}

void MatchSideHitHandler::GenerateHits(HitGenerationSystem& hits) {
    for (const Match& match : data.data) {
        for (Ptr<TileStack> tileStack : match.tileStacks) GatherSidesOf(*tileStack);
        HitGathered(hits, MatchHitCause(ExtractMatchColor(match)));
    }
}

void RainbowSideHitHandler::GenerateHits(HitGenerationSystem& hits) {
    for (Ptr<TileStack> tileStack : data.tileStackHits) GatherSidesOf(*tileStack);
    for (Ptr<CellStack> cellStack : data.activatedRainbowCellStacks) GatherSidesOf(*cellStack);
    HitGathered(hits, RainbowHitCause(ExtractRainbowColor(data)));
}
