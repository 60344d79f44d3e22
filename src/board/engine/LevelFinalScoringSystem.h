#pragma once

#include "board/engine/GameplaySystem.h"
#include "board/engine/PresentationHandler.h"
#include "board/model/DifficultyLevel.h"
#include "foundation/base/Authored.h"

struct DestroyedObjectsData;
struct LevelWinningData;
struct StabilityData;
class Tile;

class FinalScorePresentationHandler : public virtual PresentationHandler {
  public:
    virtual void HandleScoreAddition(int number, Tile& tile) = 0;
};

struct LevelScoringSettings {
    void Describe(Fields& field);
    int BaseScore(DifficultyLevel difficulty) const;

    int normalBaseScore = 0;
    int hardBaseScore = 0;
    int veryHardBaseScore = 0;
};

// Scores a won level: a base for its difficulty, and points for each special piece that goes off in the win sequence.
class LevelFinalScoringSystem : public GameplaySystem {
  public:
    explicit LevelFinalScoringSystem(GameplayController& gameplayController);

    void OnActivated() override;
    void Update(float dt) override;

    int BaseScore() const;  // the least that a win brings
    int CurrentScore() const { return currentScore; }

  private:
    void AddScore(int score, Tile& tile);

    StabilityData& stabilityData;
    DestroyedObjectsData& destroyedObjectsData;
    LevelWinningData& levelWinningData;
    Ptr<FinalScorePresentationHandler> presentationHandler;
    const LevelScoringSettings settings = Authored<LevelScoringSettings>();
    int currentScore = 0;
    bool canStartScoring = false;
};
