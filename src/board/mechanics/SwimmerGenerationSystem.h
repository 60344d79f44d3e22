#pragma once

#include <vector>

#include "board/mechanics/MechanicSystem.h"
#include "board/mechanics/RiverCells.h"

// The base of systems that put new animals on free river cells. A new animal comes two moves of the player after there
// was room for it.
class SwimmerGenerationSystem : public MechanicSystem {
  public:
    static constexpr int GENERATION_DEFAULT_TURNS_TO_WAIT_COUNT = 2;

    // Animals that are on the board at the start count, too.
    void SetMaxima(int newInLevelMax, int newInBoardMax);
    // Schedules as many new animals as were destroyed, if the maxima allow it.
    void ReplaceDestroyed(int count);

  protected:
    explicit SwimmerGenerationSystem(GameplayController& gameplayController);

    // To be called when the level starts, with the number of animals on the board.
    void StartGeneration(int countInBoard);
    // To be called when a move is counted.
    void ProcessScheduledGenerations();
    bool AreMoreToCome() const { return totalRemainingToGenerate > 0; }
    virtual Tile& Create() = 0;

  private:
    struct GenerationData {
        int waitTime;  // in moves
        int toGenerateCount;
    };

    void TryScheduleGeneration(int waitTime, int generationCount);
    void Generate(int count);

    RiverCells& riverCells;
    int inLevelMax = 0;
    int inBoardMax = 0;
    int totalInBoard = 0;
    int totalRemainingToGenerate = 0;
    std::vector<GenerationData> scheduledGenerationData;
};
