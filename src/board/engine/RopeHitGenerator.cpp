/*
 * Turns hits on squares into hits on the ropes along their edges. Explosions come from the frame
 * record and are filtered by distance, while HitRopesAround serves callers that have a single
 * square and applies no such filter. Both go through HitOnce, which remembers the ropes already
 * handled until OnHitGroupBegan empties that list.
 */
#include "board/engine/RopeHitGenerator.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>

#include "board/engine/HitGenerationSystem.h"
#include "board/model/CoreGameplayLogTag.h"
#include "board/model/attachments/Rope.h"
#include "board/model/kinds/Explosives.h"
#include "foundation/base/DebugPro.h"
#include "kit/EnumNames.h"

namespace {

// The offset from the middle of a square to the middle of the edge, in squares. The y axis points
// down, so the lower edge is at +0.5. Any other placement is logged and measured from the middle
// of the square.
FloatVector2 PositionOffsetOf(GridPlacement placement) {
    if (placement == GridPlacement::Down) return {0, 0.5f};
    if (placement == GridPlacement::Left) return {-0.5f, 0};
    DebugPro::LogError<CoreGameplayLogTag>(fmt::format("Placement {} is not supported", NameOf(placement)));
    return {};
}

// Adds the horizontal and the vertical distance. For a center at (3, 3), a rope on the left edge
// of (5, 3) lies at x = 4.5 and is 1.5 away.
float DistanceOf(const Rope& rope, IntVector2 center) {
    const IntVector2 owner = rope.Owner()->Position();
    const FloatVector2 offset = PositionOffsetOf(rope.placement);
    return std::abs(owner.x + offset.x - center.x) + std::abs(owner.y + offset.y - center.y);
}

}  // namespace

RopeHitGenerator::RopeHitGenerator(GameplayController& gameplayController)
    : HitHandler(gameplayController), cellStackBoard(gameplayController.GetGameBoard().GetCellStackBoard()) {}

void RopeHitGenerator::GenerateHits(HitGenerationSystem& hits) {
    for (const SingleExplosionHitData& explosion : data.explosionsHitData) {
        hits.BeginHitGroup();
        const ExplosiveTile& explosive = *explosion.explosiveTile;
        // The explosive must still be in its tile stack, and the stack in its square, when this
        // runs.
        const IntVector2 center = explosive.Parent()->Parent()->Position();
        for (const auto& [cellStack, delay] : explosion.hitsData)
            ForEachRopeAround(*cellStack, [&](Rope& rope) {
                // The distance is checked before HitOnce, so a rope out of reach is not remembered
                // as handled.
                if (DistanceOf(rope, center) <= explosive.EffectDistance()) HitOnce(rope, hits, delay);
            });
    }
}

void RopeHitGenerator::HitRopesAround(const CellStack& cellStack, HitGenerationSystem& hits,
                                      std::optional<float> delay) {
    ForEachRopeAround(cellStack, [&](Rope& rope) { HitOnce(rope, hits, delay); });
}

// A rope lies on the lower or the left edge of its square. The ropes on the other two edges belong to the neighbours
// above and to the right.
template <class Action>
void RopeHitGenerator::ForEachRopeAround(const CellStack& center, Action action) const {
    const auto visit = [&](Ptr<CellStack> cellStack, auto isOnEdge) {
        // At the rim of the board there may be no neighbour above or to the right.
        if (!cellStack) return;
        for (CellAttachment& attachment : cellStack->Attachments())
            if (const Ptr<Rope> rope = As<Rope>(attachment); rope && isOnEdge(rope->placement)) action(*rope);
    };
    visit(cellStackBoard[center.Position()], [](GridPlacement) { return true; });
    visit(cellStackBoard.TopOf(center.Position()), [](GridPlacement edge) { return edge == GridPlacement::Down; });
    visit(cellStackBoard.DirectionalElementOf(center.Position(), Direction::Right),
          [](GridPlacement edge) { return edge == GridPlacement::Left; });
}

void RopeHitGenerator::HitOnce(Rope& rope, HitGenerationSystem& hits, std::optional<float> delay) {
    // Two neighbouring squares share the rope between them, so it can be visited twice in one
    // group. The first visit wins, and its delay is the one used.
    if (std::find(processedRopes.begin(), processedRopes.end(), &rope) != processedRopes.end()) return;
    processedRopes.push_back(&rope);
    hits.TryGenerateAttachmentHit(rope, delay);
}
