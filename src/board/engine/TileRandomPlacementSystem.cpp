/*
 * Runs the tile placers in order of priority while the player's input is locked. StartPlacing
 * takes the lock and sets an empty hint, and RunNextPlacer then starts the first placer that has
 * tiles, passing itself as the callback. Once no placer has any left, it releases both.
 */
#include "board/engine/TileRandomPlacementSystem.h"

#include <algorithm>

#include "board/engine/HintingSystem.h"
#include "board/engine/Keys.h"
#include "board/engine/Records.h"

TileRandomPlacementSystem::TileRandomPlacementSystem(GameplayController& gameplayController)
    : GameplaySystem(gameplayController), inputControlData(GetSessionData<InputControlData>()) {
    SetBusy(false);
    AddTilePlacer(gameplayController.Memory().New<DefaultTileRandomPlacer>(gameplayController));
}

void TileRandomPlacementSystem::AddTilePlacer(TileRandomPlacer& tilePlacer) {
    // Placers of equal priority keep the order in which they were added: a new 1 goes after the
    // existing ones in 1, 1, 3.
    const auto place =
        std::upper_bound(tilePlacers.begin(), tilePlacers.end(), tilePlacer.priority,
                         [](int priority, const TileRandomPlacer* other) { return priority < other->priority; });
    tilePlacers.insert(place, &tilePlacer);
}

void TileRandomPlacementSystem::StartPlacing() {
    if (std::none_of(tilePlacers.begin(), tilePlacers.end(),
                     [](const TileRandomPlacer* tilePlacer) { return tilePlacer->AnyTileToPlace(); }))
        return;
    inputControlData.AddLockedBy<TileRandomPlacementKeyType>();
    gameplayController.GetSystem<HintingSystem>()->SetManualHint(EmptyHint());  // also prevents a shuffle
    RunNextPlacer();
}

void TileRandomPlacementSystem::RunNextPlacer() {
    for (TileRandomPlacer* tilePlacer : tilePlacers)
        if (tilePlacer->AnyTileToPlace()) {
            // The search restarts from the front each time, so a placer must have used up its
            // tiles before it calls back, or it would be started again.
            tilePlacer->StartTilePlacing(Delegate<>(*this, &TileRandomPlacementSystem::RunNextPlacer));
            return;
        }
    inputControlData.RemoveLockedBy<TileRandomPlacementKeyType>();
    gameplayController.GetSystem<HintingSystem>()->SetManualHint({});
}
