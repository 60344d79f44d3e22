/*
 * Looks through the destroyed cells for artifacts with rockets and sends rockets to other squares
 * in return. The targets are chosen and locked first; then the presentation handler gets them
 * together with a callback from Gatherings, through which HandleHit passes the hits on to the
 * rocket system.
 */
#include "board/mechanics/ArtifactWithRocketActivationSystem.h"

#include "board/engine/ActionUtilites.h"
#include "board/engine/Gatherings.h"
#include "board/engine/Keys.h"

ArtifactWithRocketActivationSystem::ArtifactWithRocketActivationSystem(GameplayController& gameplayController)
    : MechanicSystem(gameplayController),
      rocketTargetFinder(gameplayController.Shared<RocketTargetFinder>()),
      activationPort(gameplayController.GetPresentationHandler<ArtifactWithRocketActivationPort>()),
      hitHandlingSystem(gameplayController.GetSystem<RocketHitHandlingSystem>()) {
    SleepUnlessWritten(destroyedObjectsData);
}

bool ArtifactWithRocketActivationSystem::HasWork() const {
    for (const CellStack& cellStack : gameBoard.leftToRightTopDownCellStackArray)
        if (QueryUtilities::FindCell<ArtifactWithRocketMainCell>(cellStack)) return true;
    return false;
}

void ArtifactWithRocketActivationSystem::Update(float dt) {
    for (Ptr<Cell> cell : destroyedObjectsData.cells)
        if (const Ptr<ArtifactWithRocketMainCell> artifact = As<ArtifactWithRocketMainCell>(cell))
            ActivateSeekingRocketsFor(*artifact);
}

void ArtifactWithRocketActivationSystem::ActivateSeekingRocketsFor(ArtifactWithRocketMainCell& artifact) {
    const Size size = artifact.GetSize();
    // The size sets how many targets are asked for: an artifact of 2 by 3 squares asks for 6.
    const std::vector<Ptr<CellStack>> targets = rocketTargetFinder.FindTargets(size.Witdth() * size.Height());
    // Locking comes before the handover, so the targets are already held when the rockets start.
    // The number of rockets awaited below is that of the targets found, not the artifact's area.
    ActionUtilites::LockTileStacksBy<ArtifactWithRocketActivationSystemKey>(targets);
    activationPort->HandleRocketActivationTo(
        artifact, targets,
        gameplayController.Shared<Gatherings>().AwaitRockets(targets.size(),
                                                             {*this, &ArtifactWithRocketActivationSystem::HandleHit}));
}
