#pragma once

#include "board/engine/GameplaySystem.h"
#include "board/engine/PresentationHandler.h"
#include "board/model/DifficultyLevel.h"
#include "foundation/base/AuthoredConfiguration.h"
#include "kit/Ordered.h"

struct DestroyedObjectsData;
struct LevelWinningData;
struct StabilityData;
class Tile;

class FinalScorePresentationHandler : public virtual PresentationHandler {
  public:
    virtual void HandleScoreAddition(int number, Tile& tile) = 0;
};

// Scores a won level: a base for its difficulty, and points for each special piece that goes off in the win sequence.
class LevelFinalScoringSystem : public GameplaySystem {
  public:
    explicit LevelFinalScoringSystem(GameplayController& gameplayController);

    void OnActivated() override;
    void Update(float dt) override;

    int CurrentScore() const { return currentScore; }
    void SetBaseDifficultyScore(DifficultyLevel difficulty, int score) { baseDifficultyScores[difficulty] = score; }

  private:
    void AddScore(int score, Tile& tile);

    StabilityData& stabilityData;
    DestroyedObjectsData& destroyedObjectsData;
    LevelWinningData& levelWinningData;
    Ptr<FinalScorePresentationHandler> presentationHandler;
    OrderedMap<DifficultyLevel, int> baseDifficultyScores;
    int currentScore = 0;
    bool canStartScoring = false;
};

class LevelScoringSystemConfigurer : public AuthoredConfigurer<LevelFinalScoringSystem> {
  public:
    void Describe(Fields& field) override;
    void Configure(LevelFinalScoringSystem& system) override;

  private:
    int normalBaseScore = 0;
    int hardBaseScore = 0;
    int veryHardBaseScore = 0;
};
