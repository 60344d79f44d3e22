/*
 * Replaces each worn-out ivy sack with ivy. The constructor gathers the sacks, Update picks those
 * that are ready, and Burst plants the roots and puts a bead with a bush on it where the sack was.
 * Start has to come before the first burst, because the colour of the bead comes from the
 * TileSourceSystem it looks up.
 */
#include "board/mechanics/IvySackSystem.h"

#include "board/model/factories/CellFactory.h"
#include "board/model/factories/TileFactory.h"
#include "board/model/kinds/Growths.h"

IvySackSystem::IvySackSystem(GameplayController& gameplayController)
    : MechanicSystem(gameplayController),
      cellFactory(ServiceLocator::Find<CellFactory>()),
      tileFactory(ServiceLocator::Find<TileFactory>()),
      creationController(gameplayController.Shared<CreationController>()),
      expansionPresentationHandler(gameplayController.GetPresentationHandler<IvyExpansionPresentationHandler>()) {
    for (Ptr<IvySackTile> sack : QueryUtilities::ExtractTiles<IvySackTile>(gameBoard.leftToRightTopDownCellStackArray))
        ivySacks.insert(sack);
    SleepUnlessWritten(appliedHitsData);
}

void IvySackSystem::Update(float dt) {
    // Goes through a copy, because the loop erases from ivySacks.
    for (Ptr<IvySackTile> sack : OrderedSet(ivySacks)) {
        if (!sack->ShouldGetReadyForGeneration()) continue;
        Burst(*sack);
        ivySacks.erase(sack);
        // Comes after Burst, which finds the square through the parents of the sack.
        sack->ForceDestroy();
        sack->MarkAsDestroyed();
    }
    DeactivateIfDone();
}

void IvySackSystem::Burst(IvySackTile& sack) {
    CellStack& home = *sack.Parent()->Parent();
    for (Direction side : {Direction::Up, Direction::Down, Direction::Left, Direction::Right})
        if (const Ptr<CellStack> neighbour = gameBoard.DirectionalCellStackOf(home.Position(), side);
            neighbour && CanIvyRootIn(*neighbour))
            CreateIvyRootCellIn(*neighbour);
    // Asked while the sack is still the top tile, so the sack's own properties decide together
    // with the ground.
    if (CanIvyRootIn(home)) CreateIvyRootCellIn(home);

    creationController.ReplaceTileInBoard(tileFactory.CreateCleanColoredBeadTile(tileSourceSystem->ChooseAColor()),
                                          home);
    // Placed after the bead, so that the bush covers it.
    creationController.PlaceTileInBoard(tileFactory.CreateIvyBushTile(), home);
    expansionPresentationHandler->ShowBushGrowIn(home);
}

void IvySackSystem::CreateIvyRootCellIn(CellStack& cellStack) {
    creationController.PlaceCellInBoard(cellFactory.CreateIvyRootCell(), cellStack);
    expansionPresentationHandler->ShowRootGrowIn(cellStack);
}
