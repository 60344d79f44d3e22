#pragma once

#include "board/engine/Events.h"
#include "board/engine/GameplaySystem.h"
#include "board/engine/PresentationHandler.h"
#include "kit/Delegate.h"

class LevelStoppingSystem;
struct LevelWinningData;
class StopConditinon;

class LevelEndingPresentationHandler : public virtual PresentationHandler {
  public:
    virtual void HandleGameLost(Ptr<StopConditinon> losingCause) = 0;
    virtual void HandleGamePreWin(Delegate<> onCompleted) = 0;  // the board stays still until onCompleted
    virtual void HandleGameWin(int finalScore) = 0;
    virtual void HandleRewardDoubling(int addedScore) = 0;
};

// Decides whether a stopped level is won or lost, once the board has been at rest for two frames. Publishes the score
// when the win sequence is over.
class LevelEndingSystem : public GameplaySystem {
  public:
    explicit LevelEndingSystem(GameplayController& gameplayController);

    void Reset() override;
    void Update(float dt) override;

    // Reports the win if it is already certain while the last matches still fall. To be called when the player puts the
    // game into the background, where the phone may end it.
    void ReportCertainWin();
    bool IsWinReported() const { return isWinReported; }

    int FinalLevelScore() const { return finalLevelScore; }
    void DoubleTheLevelReward();

  private:
    enum class State { WaitingForStability, WaitingOneFrameForFinalResult, WaitingForWinSequence, Idle };

    void HandleLevelResult();
    void Report(LevelResult result);
    void PublishWin();

    LevelWinningData& levelWinningData;
    Ptr<LevelEndingPresentationHandler> presentationHandler;
    State currentState = State::WaitingForStability;
    int finalLevelScore = 0;
    bool isWinReported = false;
};
