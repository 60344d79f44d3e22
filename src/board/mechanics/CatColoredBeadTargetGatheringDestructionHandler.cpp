/*
 * Sends destroyed cat beads flying to the cat and queues one cat action for each bead that
 * arrives. Other tiles are refused, as are cat beads once the cat has finished.
 */
#include "board/mechanics/CatColoredBeadTargetGatheringDestructionHandler.h"

#include "board/engine/GameplayController.h"
#include "board/engine/Gatherings.h"
#include "board/mechanics/CatManagementSystem.h"
#include "board/model/kinds/ColoredBead.h"

CatColoredBeadTargetGatheringDestructionHandler::CatColoredBeadTargetGatheringDestructionHandler(
    GameplayController& gameplayController)
    : gameplayController(gameplayController),
      presentationHandler(
          gameplayController.GetPresentationHandler<CatColoredBeadTargetGatheringPresentationHandler>()) {}

void CatColoredBeadTargetGatheringDestructionHandler::Initialize() {
    catManagementSystem = gameplayController.GetSystem<CatManagementSystem>();
}

bool CatColoredBeadTargetGatheringDestructionHandler::TryTake(Tile& tile, const Delegate<>& onLeft) {
    // The activity check also guards the dereference of TargetCat below, which is null after the
    // walk has ended.
    if (!As<CatColoredBead>(tile) || !catManagementSystem->IsActive()) return false;
    // The square is released when the bead leaves it, while the cat's action waits for the
    // arrival.
    presentationHandler->Gather(
        tile, *catManagementSystem->TargetCat(), onLeft,
        gameplayController.Shared<Gatherings>().Await({*catManagementSystem, &CatManagementSystem::EnequeAction}));
    return true;
}
