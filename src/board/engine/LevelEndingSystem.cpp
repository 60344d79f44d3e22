#include "board/engine/LevelEndingSystem.h"

#include "board/engine/GameplayController.h"
#include "board/engine/LevelFinalScoringSystem.h"
#include "board/engine/LevelStoppingSystem.h"
#include "board/engine/Records.h"
#include "foundation/base/KeyValueStore.h"

LevelEndingSystem::LevelEndingSystem(GameplayController& gameplayController)
    : GameplaySystem(gameplayController),
      levelWinningData(GetFrameData<LevelWinningData>()),
      presentationHandler(gameplayController.GetPresentationHandler<LevelEndingPresentationHandler>()) {}

void LevelEndingSystem::Reset() {
    currentState = State::WaitingForStability;
    finalLevelScore = 0;
}

void LevelEndingSystem::Update(float dt) {
    // A level stops as soon as the board is at rest, but another match may still follow.
    const auto isCertain = [this] { return gameplayController.GetSystem<LevelStoppingSystem>()->IsResultCertain(); };
    switch (currentState) {
        case State::WaitingForStability:
            if (isCertain()) currentState = State::WaitingOneFrameForFinalResult;
            break;
        case State::WaitingOneFrameForFinalResult:
            if (isCertain())
                HandleLevelResult();
            else
                currentState = State::WaitingForStability;
            break;
        case State::WaitingForWinSequence:
            if (levelWinningData.isWinSequenceEnded) PublishWin();
            break;
        case State::Idle:
            break;
    }
}

void LevelEndingSystem::HandleLevelResult() {
    const auto& levelStoppingSystem = *gameplayController.GetSystem<LevelStoppingSystem>();
    const LevelResult result = levelStoppingSystem.GetLevelResult();
    gameplayController.DeactiveAllSystems();
    if (result == LevelResult::Win) {
        currentState = State::WaitingForWinSequence;
        presentationHandler->HandleGamePreWin(
            Delegate<>(*this, [this] { gameplayController.ActivateWinSequenceSystems(); }));
    } else {
        currentState = State::Idle;
        presentationHandler->HandleGameLost(levelStoppingSystem.StoppingCause());
    }
    Report(result);
}

void LevelEndingSystem::ReportCertainWin() {
    if (gameplayController.GetSystem<LevelStoppingSystem>()->TryKeepReachedGoals()) Report(LevelResult::Win);
}

void LevelEndingSystem::Report(LevelResult result) {
    if (isWinReported) return;
    isWinReported = result == LevelResult::Win;
    // One write for everything that the listeners store, so that the game never ends with only a part of a win. They
    // may also send requests, as these leave the device with a later frame, when all of it is stored.
    KeyValues().Together([&] { Events().Propagate(LevelEndedEvent(result), this); });
}

void LevelEndingSystem::PublishWin() {
    gameplayController.DeactiveAllSystems();
    finalLevelScore = gameplayController.GetSystem<LevelFinalScoringSystem>()->CurrentScore();
    presentationHandler->HandleGameWin(finalLevelScore);
    Events().Propagate(LevelScoredEvent(finalLevelScore), this);
}

void LevelEndingSystem::DoubleTheLevelReward() {
    const int addedScore = finalLevelScore;
    finalLevelScore += addedScore;
    presentationHandler->HandleRewardDoubling(addedScore);
}
