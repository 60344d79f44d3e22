/*
 * Turns destroyed honey jars into honey in two stages: Collect notes the square of the jar and
 * Spill places the honey once that square is free. Between the two, the honey is counted in
 * HoneyGenerationData, which HoneyExpansionSystem reads to know that more is coming.
 */
#include "board/mechanics/HoneyJarSpillingSystem.h"

#include "board/model/components/DestructionExtraInfo.h"
#include "board/model/factories/TileFactory.h"

HoneyJarSpillingSystem::HoneyJarSpillingSystem(GameplayController& gameplayController)
    : MechanicSystem(gameplayController),
      tileFactory(ServiceLocator::Find<TileFactory>()),
      creationController(gameplayController.Shared<CreationController>()),
      honeyGenerationData(GetSessionData<HoneyGenerationData>()) {
    SleepUnlessWritten(destroyedObjectsData);
}

void HoneyJarSpillingSystem::Update(float dt) {
    Collect();
    // Follows Collect directly, so a square that is already free gets its honey in the same frame.
    Spill();
    // Squares can be left waiting after the frame that reported the jar, so the system stays busy
    // until the list is empty.
    SetBusy(!pendingCellStacksToCreateHoney.empty());
}

void HoneyJarSpillingSystem::Collect() {
    for (Ptr<Tile> tile : destroyedObjectsData.tiles) {
        if (!As<HoneyJar>(tile)) continue;
        pendingCellStacksToCreateHoney.push_back(tile->GetComponent<TileDestructionExtraInfo>()->parent);
        honeyGenerationData.honeyTilesBeingGenerated += 1;
    }
}

// Waits until the jar has left the square.
void HoneyJarSpillingSystem::Spill() {
    // The predicate does the placing itself. It runs exactly once per entry, and returning true
    // removes the entry, so one jar gives one honey tile.
    std::erase_if(pendingCellStacksToCreateHoney, [this](Ptr<CellStack> cellStack) {
        if (cellStack->HasTileStack() && !QueryUtilities::IsFree(*cellStack->CurrentTileStack())) return false;
        creationController.PlaceTileInBoard(tileFactory.CreateHoneyTile(), *cellStack);
        honeyGenerationData.honeyTilesBeingGenerated -= 1;
        return true;
    });
}
