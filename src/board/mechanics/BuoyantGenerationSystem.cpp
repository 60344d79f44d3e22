/*
 * Keeps the supply of buoyants going: it tells the base class how many the board starts with and
 * how many were destroyed, and lets it process scheduled generations when a move is counted. The
 * base class gets each new tile from Create.
 */
#include "board/mechanics/BuoyantGenerationSystem.h"

#include <algorithm>

#include "board/model/factories/TileFactory.h"
#include "board/model/kinds/Buoyant.h"

BuoyantGenerationSystem::BuoyantGenerationSystem(GameplayController& gameplayController)
    : SwimmerGenerationSystem(gameplayController), tileFactory(ServiceLocator::Find<TileFactory>()) {
    SleepUnlessWritten(destroyedObjectsData, userMovementData);
}

void BuoyantGenerationSystem::Start() {
    // Create dereferences this pointer, so it is set before generation starts.
    tileSourceSystem = gameplayController.GetSystem<TileSourceSystem>();
    StartGeneration(static_cast<int>(
        QueryUtilities::ExtractTilesOnTop<Buoyant>(gameBoard.leftToRightTopDownCellStackArray).size()));
}

void BuoyantGenerationSystem::Update(float dt) {
    const auto destroyed =
        std::ranges::count_if(destroyedObjectsData.tiles, [](Ptr<Tile> tile) { return bool(As<Buoyant>(tile)); });
    // Losses are passed on in any frame, whether or not a move is counted.
    if (destroyed > 0) ReplaceDestroyed(static_cast<int>(destroyed));
    if (IsMoveCounted()) ProcessScheduledGenerations();
}

Tile& BuoyantGenerationSystem::Create() { return tileFactory.CreateBuoyantTile(tileSourceSystem->ChooseAColor()); }
