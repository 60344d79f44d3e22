/*
 * Reacts to destroyed attachments and sleeps in frames in which none of the destruction records
 * was written. For each rope among them, the blockage of the square that owned it is worked out
 * again, and then the physics blockage of the squares around it. Start must have run before the
 * first Update, because it fetches the physics system.
 */
#include "board/engine/RopeBlockageUpdaterSystem.h"

#include "board/engine/BoardBlockageController.h"
#include "board/engine/GameplayController.h"
#include "board/engine/PhysicsSystem.h"
#include "board/engine/Records.h"
#include "board/model/attachments/Rope.h"
#include "board/model/components/DestructionExtraInfo.h"

RopeBlockageUpdaterSystem::RopeBlockageUpdaterSystem(GameplayController& gameplayController)
    : GameplaySystem(gameplayController),
      destroyedObjectsData(GetFrameData<DestroyedObjectsData>()),
      boardBlockageController(gameplayController.Shared<BoardBlockageController>()),
      cellStackBoard(gameplayController.GetGameBoard().GetCellStackBoard()) {
    SleepUnlessWritten(destroyedObjectsData);
}

void RopeBlockageUpdaterSystem::Start() { physicsSystem = gameplayController.GetSystem<PhysicsSystem>(); }

void RopeBlockageUpdaterSystem::Update(float dt) {
    // The owner is read from the destruction info that the attachment carries.
    for (Ptr<HitableCellAttachment> attachment : destroyedObjectsData.attachments)
        if (As<Rope>(attachment)) UpdateAround(*attachment->GetValue<AttachmentDestructionExtraInfo>().owner);
}

void RopeBlockageUpdaterSystem::UpdateAround(const CellStack& owner) {
    boardBlockageController.UpdateRopeBlockageFor(owner);
    // Covers the owner and its eight neighbours: for an owner at (4, 4), x and y run from 3 to 5.
    // Places without a square are skipped.
    for (int x = -1; x <= 1; ++x)
        for (int y = -1; y <= 1; ++y)
            if (const Ptr<CellStack> cellStack = cellStackBoard[owner.Position() + IntVector2{x, y}])
                physicsSystem->UpdatePhysicBlockageFor(*cellStack);
}
