/*
 * Turns the squares recorded in the hit data into hits and activations. The tiles of a square come
 * first: ordinary ones get as many direct hits as they need, while explosives and rainbows are not
 * hit here but queue their tile stack with their gathering system. Grass on top of the floor then
 * gets one forced hit per level.
 */
#include "board/mechanics/VacuumCleanerDirectHitHandler.h"

#include "board/engine/ExplosionActivationGatheringSystem.h"
#include "board/engine/HitGenerationSystem.h"
#include "board/engine/RainbowActivationGatheringSystem.h"
#include "board/engine/TileRemoval.h"
#include "board/model/components/MechanicProperties.h"
#include "board/model/kinds/Explosives.h"
#include "board/model/kinds/Growths.h"
#include "board/model/kinds/Rainbow.h"

namespace {

int HitsNeededBy(Tile& tile) {
    // With the flag set, one hit is enough at any level. Otherwise a tile at level 3 needs three.
    const bool isOneEnough = tile.GetValue<VacuumCleanerMechanicProperties>().vacuumCleanerMustHitOnlyOnce;
    return isOneEnough ? 1 : WholeOf(tile).CurrentLevel();
}

}  // namespace

VacuumCleanerDirectHitHandler::VacuumCleanerDirectHitHandler(GameplayController& gameplayController)
    : HitHandler(gameplayController),
      explosionActivationGatheringSystem(gameplayController.GetSystem<ExplosionActivationGatheringSystem>()),
      rainbowActivationGatheringSystem(gameplayController.GetSystem<RainbowActivationGatheringSystem>()) {}

void VacuumCleanerDirectHitHandler::GenerateHits(HitGenerationSystem& hits) {
    for (Ptr<CellStack> cellStack : data.cellStacks) {
        if (cellStack->HasTileStack()) HitAllTiles(*cellStack->CurrentTileStack(), hits);
        // Top throws on a square without a floor, so each recorded square must have at least one
        // layer.
        if (const Ptr<GrassCell> grass = As<GrassCell>(cellStack->Top()))
            for (int i = 0; i < grass->CurrentLevel(); ++i) hits.ForceGenerateCellStackHitFor(*cellStack);
    }
}

// Each hit lands on whatever is on top by then, so only the number of hits matters.
void VacuumCleanerDirectHitHandler::HitAllTiles(TileStack& tileStack, HitGenerationSystem& hits) {
    // The hits of stacked tiles add up: a tile at level 2 above one at level 1 gives three hits on
    // the same stack.
    for (Tile& tile : tileStack.Stack()) {
        if (As<ExplosiveTile>(tile)) {
            explosionActivationGatheringSystem->Enqueue(tileStack);
        } else if (As<Rainbow>(tile)) {
            rainbowActivationGatheringSystem->Enqueue(tileStack);
        } else {
            for (int i = 0; i < HitsNeededBy(tile); ++i) {
                hits.BeginHitGroup();
                hits.TryGenerateTileStackHit(tileStack, VacuumCleanerHitCause, HitType::Direct);
            }
        }
    }
}
