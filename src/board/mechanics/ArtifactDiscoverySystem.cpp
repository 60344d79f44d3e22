/*
 * Registers the handler for artifact hits and widens the base class's test for work.
 */
#include "board/mechanics/ArtifactDiscoverySystem.h"

#include "board/mechanics/ArtifactDirectHitHanlder.h"
#include "board/model/kinds/GrassSack.h"

ArtifactDiscoverySystem::ArtifactDiscoverySystem(GameplayController& gameplayController)
    : BuriedCellDiscoverySystem(gameplayController) {
    gameplayController.Shared<MechanicHitHandlers>().Add<ArtifactDirectHitHanlder>();
}

bool ArtifactDiscoverySystem::HasWork() const {
    // A grass sack keeps the system at work even when the base class has nothing to do.
    return BuriedCellDiscoverySystem::HasWork() || IsOnBoard<GrassSackMainTile>();
}
