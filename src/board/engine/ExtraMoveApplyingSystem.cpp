#include "board/engine/ExtraMoveApplyingSystem.h"

#include "board/engine/GameplayController.h"
#include "board/engine/Records.h"
#include "board/model/kinds/Collectables.h"

ExtraMoveApplyingSystem::ExtraMoveApplyingSystem(GameplayController& gameplayController)
    : GameplaySystem(gameplayController),
      destroyedObjectsData(GetFrameData<DestroyedObjectsData>()),
      movesToAddData(GetFrameData<MovesToAddData>()),
      presentationPort(gameplayController.GetPresentationHandler<ExtraMoveApplyingPresentationPort>()) {
    SleepUnlessWritten(destroyedObjectsData);
}

void ExtraMoveApplyingSystem::Update(float dt) {
    for (Ptr<Tile> tile : destroyedObjectsData.tiles)
        if (const Ptr<ExtraMove> extraMove = As<ExtraMove>(tile)) {
            movesToAddData.amount += extraMove->moveAmount;
            presentationPort->PlayExtraMoveEffect(*extraMove);
        }
}
