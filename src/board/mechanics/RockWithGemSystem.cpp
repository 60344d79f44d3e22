/*
 * Turns each hit on a rock into one level less and one gem, which is entered among the destroyed
 * objects, and marks the rock for removal when it is used up.
 */
#include "board/mechanics/RockWithGemSystem.h"

#include "board/model/factories/TileFactory.h"

RockWithGemSystem::RockWithGemSystem(GameplayController& gameplayController)
    : MechanicSystem(gameplayController),
      presentationHandler(gameplayController.GetPresentationHandler<RockWithGemPresentationHandler>()) {
    SleepUnlessWritten(appliedHitsData);
}

void RockWithGemSystem::Update(float dt) {
    ForEachHitTile<RockWithGem>(appliedHitsData, [this](RockWithGem& rock) { ProcessHitOnRock(rock); });
}

void RockWithGemSystem::ProcessHitOnRock(RockWithGem& rock) {
    // A rock that is already destroyed may still be hit, and must not yield a further gem.
    if (rock.IsDestroyed()) return;
    rock.DecrementLevelAfterHit();
    // Goals count gems as sand with a gem in it.
    destroyedObjectsData.tiles.push_back(ServiceLocator::Find<TileFactory>().CreateSandWithGemTile(1));
    // The rock is shown with its new level, before it can be marked for removal.
    if (presentationHandler) presentationHandler->OnGemExtracted(rock);
    if (rock.IsDestroyed()) MarkToDestroy(rock, destructionData);
}
