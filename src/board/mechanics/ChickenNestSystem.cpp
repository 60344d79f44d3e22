/*
 * Turns worn-out nests into chicks. Update moves each such nest from the waiting list into the
 * volley queue of the base class, which then calls back for the start, the throw, each landing and
 * the end. The nest stays locked on its square from the start of its volley until it is destroyed
 * at the end.
 */
#include "board/mechanics/ChickenNestSystem.h"

#include "board/model/factories/TileFactory.h"

ChickenNestSystem::ChickenNestSystem(GameplayController& gameplayController)
    : VolleySystem(gameplayController, PlayerWaits::ForTheEnd),
      tileFactory(ServiceLocator::Find<TileFactory>()),
      creationController(gameplayController.Shared<CreationController>()),
      presentationHandler(gameplayController.GetPresentationHandler<ChickenNestPresentationHandler>()),
      chickenNests(QueryUtilities::ExtractTiles<ChickenNest>(gameBoard.leftToRightTopDownCellStackArray)) {}

void ChickenNestSystem::Update(float dt) {
    // The predicate also queues the nest. As it is erased in the same pass, no nest is queued
    // twice.
    std::erase_if(chickenNests, [this](Ptr<ChickenNest> nest) {
        const bool isWornOut = nest->ShouldGetReadyForGeneration();
        if (isWornOut) QueueVolley(*nest);
        return isWornOut;
    });
    UpdateVolleys();
    DeactivateIfDone();
}

void ChickenNestSystem::OnVolleyStarted(ChickenNest& nest) {
    ActionUtilites::FullyLock<ChickenNestGenerationKeyType>(*nest.Parent()->Parent());
    presentationHandler->StartRemoving(nest);
}

void ChickenNestSystem::Throw(ChickenNest& nest, const Targets& targets, Delegate<int> onTargetReached,
                              Delegate<> onCompleted) {
    presentationHandler->PlaceGeneratedTilesIn(*nest.Parent()->Parent(), targets, onTargetReached, onCompleted);
}

void ChickenNestSystem::Land(ChickenNest&, int, CellStack& target) {
    // The chick takes the place of whatever the target holds.
    creationController.ReplaceTileInBoard(tileFactory.CreateChickTile(), target);
}

void ChickenNestSystem::OnVolleyEnded(ChickenNest& nest) {
    nest.MarkAsDestroyed();
    UnlockAndDestroy(nest, destructionData);
}
