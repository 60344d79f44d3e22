#include "board/engine/RopeBlockageUpdaterSystem.h"

#include "board/engine/BoardBlockageController.h"
#include "board/engine/GameplayController.h"
#include "board/engine/Records.h"
#include "board/model/attachments/Rope.h"
#include "board/model/components/DestructionExtraInfo.h"

RopeBlockageUpdaterSystem::RopeBlockageUpdaterSystem(GameplayController& gameplayController)
    : GameplaySystem(gameplayController),
      destroyedObjectsData(GetFrameData<DestroyedObjectsData>()),
      boardBlockageController(gameplayController.Shared<BoardBlockageController>()) {
    SleepUnlessWritten(destroyedObjectsData);
}

void RopeBlockageUpdaterSystem::Update(float dt) {
    for (Ptr<HitableCellAttachment> attachment : destroyedObjectsData.attachments)
        if (As<Rope>(attachment))
            boardBlockageController.UpdateRopeBlockageFor(
                *attachment->GetValue<AttachmentDestructionExtraInfo>().owner);
}
