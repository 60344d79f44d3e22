/*
 * Looks for rabbits whose hedge is gone or that have lost their square, and has the handler show
 * how each is caught. The rabbit stays in the shared Rabbits list until the handler calls back.
 * DestroyCompletely then takes it out of that list and off the board.
 */
#include "board/mechanics/RabbitDestructionSystem.h"

#include "board/engine/ActionUtilites.h"
#include "board/engine/Keys.h"

namespace {

bool HasSquare(const Rabbit& rabbit) { return rabbit.Parent() && rabbit.Parent()->Parent(); }

bool ShouldDestroyRabbit(const Rabbit& rabbit) {
    // HasSquare comes first, so a rabbit without a square counts as caught, and the other tests
    // see only rabbits on a square.
    return !HasSquare(rabbit) || (Rabbits::IsFree(rabbit) && Rabbits::GetHedgeCellLevel(rabbit) < 1);
}

}  // namespace

RabbitDestructionSystem::RabbitDestructionSystem(GameplayController& gameplayController)
    : MechanicSystem(gameplayController),
      rabbits(gameplayController.Shared<Rabbits>()),
      presentationHandler(gameplayController.GetPresentationHandler<RabbitDestructionPresentaionHandler>()),
      rabbitsForDestroyCheck(rabbits.All()) {}

void RabbitDestructionSystem::Update(float dt) {
    rabbits.Update();
    std::vector<Ptr<Rabbit>> caught;
    // Erasing the caught ones here means that Destroy is requested once for each rabbit, though
    // later updates run while it is still being shown.
    std::erase_if(rabbitsForDestroyCheck, [&](Ptr<Rabbit> rabbit) {
        const bool isCaught = ShouldDestroyRabbit(*rabbit);
        if (isCaught) caught.push_back(rabbit);
        return isCaught;
    });
    for (Ptr<Rabbit> rabbit : caught) {
        if (HasSquare(*rabbit)) ActionUtilites::Lock<RabbitDestructionKeyType>(*rabbit->Parent());
        presentationHandler->Destroy(*rabbit, {*this, &RabbitDestructionSystem::DestroyCompletely});
    }
    DeactivateIfDone();
}

void RabbitDestructionSystem::DestroyCompletely(Rabbit& rabbit) {
    rabbits.Remove(rabbit);
    // Tested again, because the square may have gone since Update. Without one there is nothing to
    // unlock, and the rabbit is recorded directly.
    if (HasSquare(rabbit)) {
        UnlockAndDestroy(rabbit, destructionData);
    } else {
        rabbit.ForceDestroy();
        destroyedObjectsData.tiles.push_back(rabbit);
    }
}
