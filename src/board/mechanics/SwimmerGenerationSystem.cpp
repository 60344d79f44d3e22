/*
 * Keeps animals coming within two limits, one for the board at a time and one for the whole level.
 * StartGeneration and ReplaceDestroyed queue batches, ProcessScheduledGenerations counts them down
 * by one per call, and Generate places those that are due. SetMaxima has to come before
 * StartGeneration, as the number left for the level is computed there.
 */
#include "board/mechanics/SwimmerGenerationSystem.h"

#include <algorithm>

#include "board/engine/CreationController.h"

SwimmerGenerationSystem::SwimmerGenerationSystem(GameplayController& gameplayController)
    : MechanicSystem(gameplayController), riverCells(gameplayController.Shared<RiverCells>()) {}

void SwimmerGenerationSystem::SetMaxima(int newInLevelMax, int newInBoardMax) {
    inLevelMax = newInLevelMax;
    inBoardMax = newInBoardMax;
}

void SwimmerGenerationSystem::StartGeneration(int countInBoard) {
    totalInBoard = countInBoard;
    totalRemainingToGenerate = inLevelMax - countInBoard;
    TryScheduleGeneration(GENERATION_DEFAULT_TURNS_TO_WAIT_COUNT, inBoardMax - countInBoard);
}

void SwimmerGenerationSystem::ReplaceDestroyed(int count) {
    // Lowered first, as a full board would otherwise leave no room for the replacement.
    totalInBoard -= count;
    TryScheduleGeneration(GENERATION_DEFAULT_TURNS_TO_WAIT_COUNT, count);
}

void SwimmerGenerationSystem::TryScheduleGeneration(int waitTime, int generationCount) {
    // With 10 per level, at most 4 on the board and 3 there at the start, this is min(1, 1, 7) =
    // 1.
    const int count = std::min({generationCount, inBoardMax - totalInBoard, totalRemainingToGenerate});
    if (count > 0) scheduledGenerationData.push_back({waitTime, count});
}

void SwimmerGenerationSystem::ProcessScheduledGenerations() {
    // From the last to the first, so that whatever is scheduled in this loop waits for the next move.
    for (std::size_t i = scheduledGenerationData.size(); i-- > 0;) {
        // A wait of 2 drops to 1 on the first call and to 0 on the second, which generates.
        if (--scheduledGenerationData[i].waitTime > 0) continue;
        const int count = scheduledGenerationData[i].toGenerateCount;
        scheduledGenerationData.erase(scheduledGenerationData.begin() + static_cast<std::ptrdiff_t>(i));
        Generate(count);
    }
}

void SwimmerGenerationSystem::Generate(int count) {
    const std::vector<Ptr<RiverCell>> cells =
        riverCells.FindAvailable([](const CellStack& cellStack) { return !QueryUtilities::HasAnyTile(cellStack); });
    const int generated = std::min({count, static_cast<int>(cells.size()), totalRemainingToGenerate});
    for (int i = 0; i < generated; ++i)
        gameplayController.Shared<CreationController>().PlaceTileInBoard(Create(), *cells[i]->Parent());
    totalInBoard += generated;
    totalRemainingToGenerate -= generated;
    // Those that found no free cell are queued with a wait of 0, and so tried again on the next
    // call.
    TryScheduleGeneration(0, count - generated);
}
