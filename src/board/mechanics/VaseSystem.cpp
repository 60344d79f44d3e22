/*
 * Takes a flower out of each vase that was hit and records it as destroyed. The vase is marked for
 * destruction once it counts as destroyed; until then the port, if there is one, shows the flower
 * leaving.
 */
#include "board/mechanics/VaseSystem.h"

VaseSystem::VaseSystem(GameplayController& gameplayController)
    : MechanicSystem(gameplayController),
      presentationHandler(gameplayController.GetPresentationHandler<VasePresentationHandler>()) {
    SleepUnlessWritten(appliedHitsData);
}

void VaseSystem::Update(float dt) {
    ForEachHitTile<Vase>(appliedHitsData, [this](Vase& vase) { ProcessVase(vase); });
}

void VaseSystem::ProcessVase(Vase& vase) {
    const Ptr<VaseFlower> flower = vase.TryConsumeCurrentFlower();
    if (!flower) return;
    destroyedObjectsData.tiles.push_back(flower);
    if (vase.IsDestroyed())
        MarkToDestroy(vase, destructionData);
    else if (presentationHandler)
        presentationHandler->OnFlowerConsumed(vase, *flower);
}
