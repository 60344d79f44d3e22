#pragma once

#include <vector>

#include "board/mechanics/MechanicSystem.h"
#include "board/mechanics/RiverCells.h"

// The base of those who bring new animals onto free river cells, two moves of the player after there was room for them.
class SwimmerGenerationSystem : public MechanicSystem {
  public:
    static constexpr int GENERATION_DEFAULT_TURNS_TO_WAIT_COUNT = 2;

    // Those on the board at the start count, too.
    void SetMaxima(int newInLevelMax, int newInBoardMax);
    // As many new ones will come, if the maxima allow it.
    void ReplaceDestroyed(int count);

  protected:
    explicit SwimmerGenerationSystem(GameplayController& gameplayController);

    // When the level starts, with those that are there.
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
