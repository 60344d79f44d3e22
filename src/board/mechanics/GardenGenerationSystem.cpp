/*
 * Queues full gardens for VolleySystem and fills in what a garden's volley needs: which beads may
 * be hit, how the pieces are shown, and what a landing does to the board.
 */
#include "board/mechanics/GardenGenerationSystem.h"

#include "board/model/components/MatchingProperties.h"
#include "board/model/factories/TileFactory.h"

GardenGenerationSystem::GardenGenerationSystem(GameplayController& gameplayController)
    : VolleySystem(gameplayController, PlayerWaits::ForTheEnd),
      tileFactory(ServiceLocator::Find<TileFactory>()),
      creationController(gameplayController.Shared<CreationController>()),
      presentationHandler(gameplayController.GetPresentationHandler<GardenGenerationPresentationHandler>()),
      gardens(QueryUtilities::ExtractTiles<Garden>(gameBoard.leftToRightTopDownCellStackArray)) {}

void GardenGenerationSystem::Update(float dt) {
    UpdateVolleys();
    // A garden stays full until OnVolleyStarted resets it, so without the IsInVolley check a
    // garden still waiting for its volley could be queued again in the next frame.
    for (Ptr<Garden> garden : gardens)
        if (garden->IsFilled() && !IsInVolley(*garden)) QueueVolley(*garden);
}

bool GardenGenerationSystem::IsTarget(const Garden&, const CellStack& freeBead) const {
    // The top tile must have a colour component. Pink beads are left out because Land would just
    // replace them with another pink bead.
    return QueryUtilities::TopTile(freeBead).componentCache.colorComponent->color != TileColor::Pink;
}

void GardenGenerationSystem::Throw(Garden& garden, const Targets& targets, Delegate<int> onTargetReached,
                                   Delegate<> onCompleted) {
    // The garden's parent is its tile stack, and the parent of that is the square the pieces start
    // from.
    presentationHandler->PlaceGeneratedTiles(*garden.Parent()->Parent(), targets, onTargetReached, onCompleted);
}

void GardenGenerationSystem::Land(Garden&, int, CellStack& target) {
    creationController.ReplaceTileInBoard(tileFactory.CreateCleanColoredBeadTile(TileColor::Pink), target);
}
