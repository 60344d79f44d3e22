/*
 * Adds up the score of a won level, starting from a base that depends on the difficulty.
 * Activation sets the base and switches the system off again if the goals are not reached. While
 * the win sequence system is active, updates first wait for a stable board, then add points for
 * destroyed special pieces and for those that the sequence lists as skipped. LevelEndingSystem
 * reads the total when the sequence has ended.
 */
#include "board/engine/LevelFinalScoringSystem.h"

#include "board/engine/GameplayController.h"
#include "board/engine/LevelStoppingSystem.h"
#include "board/engine/LevelWinSequenceSystem.h"
#include "board/engine/Records.h"
#include "board/model/kinds/Explosives.h"
#include "board/model/kinds/Rainbow.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<SettingsConfigurer<LevelScoringSettings>, AuthoredConfiguration> named("LevelScoringSystemConfigurer");

namespace {

constexpr float SkippedScoreFactor = 1.15f;  // for pieces that did not go off, as the win sequence was skipped

// Zero means that the tile is not a special piece, and AddScore then ignores it.
int ScoreFor(const Tile& tile) {
    if (As<Rocket>(tile)) return 1;
    if (As<Bomb>(tile)) return 2;
    if (As<Dynamite>(tile)) return 3;
    if (As<TNTBarrel>(tile)) return 4;
    if (As<Rainbow>(tile)) return 2;
    return 0;
}

}  // namespace

LevelFinalScoringSystem::LevelFinalScoringSystem(GameplayController& gameplayController)
    : GameplaySystem(gameplayController),
      stabilityData(GetFrameData<StabilityData>()),
      destroyedObjectsData(GetFrameData<DestroyedObjectsData>()),
      levelWinningData(GetFrameData<LevelWinningData>()),
      presentationHandler(gameplayController.GetPresentationHandler<FinalScorePresentationHandler>()) {}

int LevelFinalScoringSystem::BaseScore() const { return settings.BaseScore(gameplayController.CurrentDifficulty()); }

void LevelFinalScoringSystem::OnActivated() {
    canStartScoring = false;
    currentScore = BaseScore();
    // The base is already set at this point, so CurrentScore gives it even when the system goes
    // straight back to being inactive.
    if (!gameplayController.GetSystem<LevelStoppingSystem>()->GoalsAreReached())
        gameplayController.DeactivateSystem<LevelFinalScoringSystem>();
}

void LevelFinalScoringSystem::Update(float dt) {
    // A late match may set off pieces between the stop of the level and the celebration. They bring no coins.
    if (gameplayController.IsDeactive<LevelWinSequenceSystem>()) return;
    // The update that first sees a stable board still returns, so counting begins with the one
    // after it.
    if (!canStartScoring) {
        canStartScoring = stabilityData.wasStableLastChecked;
        return;
    }
    for (Ptr<Tile> tile : destroyedObjectsData.tiles) AddScore(ScoreFor(*tile), *tile);

    // Summed as a float and cut to a whole number once, so that fractions add up: seven rockets
    // give 8.05 and thus 8, while cutting each 1.15 would give 7. The presentation handler is not
    // told of these points.
    float skippedScore = 0;
    for (Ptr<Tile> tile : levelWinningData.calculatedScoringTiles) skippedScore += ScoreFor(*tile) * SkippedScoreFactor;
    currentScore += static_cast<int>(skippedScore);
}

void LevelFinalScoringSystem::AddScore(int score, Tile& tile) {
    if (score == 0) return;
    currentScore += score;
    presentationHandler->HandleScoreAddition(score, tile);
}

void LevelScoringSettings::Describe(Fields& field) {
    field("normalBaseScore", normalBaseScore);
    field("hardBaseScore", hardBaseScore);
    field("veryHardBaseScore", veryHardBaseScore);
}

int LevelScoringSettings::BaseScore(DifficultyLevel difficulty) const {
    switch (difficulty) {
        case DifficultyLevel::Normal:
            return normalBaseScore;
        case DifficultyLevel::Hard:
            return hardBaseScore;
        case DifficultyLevel::VeryHard:
            return veryHardBaseScore;
    }
    return 0;
}
