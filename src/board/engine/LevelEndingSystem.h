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
    virtual void HandleGamePreWin(Delegate<> onCompleted) = 0;  // nothing moves on the board until the answer
    virtual void HandleGameWin(int finalScore) = 0;
    virtual void HandleRewardDoubling(int addedScore) = 0;
};

// Decides how a level that has stopped ended, once the board has been at rest for two frames, and publishes the score
// when the win sequence is over.
class LevelEndingSystem : public GameplaySystem {
  public:
    explicit LevelEndingSystem(GameplayController& gameplayController);

    void Reset() override;
    void Update(float dt) override;

    // For when the player puts the game away: the phone may end it, and the last matches of a won level still fall.
    void TellCertainWin();
    bool IsWinTold() const { return isWinTold; }

    int FinalLevelScore() const { return finalLevelScore; }
    void DoubleTheLevelReward();

  private:
    enum class State { WaitingForStability, WaitingOneFrameForFinalResult, WaitingForWinSequence, Idle };

    void HandleLevelResult();
    void Tell(LevelResult result);
    void PublishWin();

    LevelWinningData& levelWinningData;
    Ptr<LevelEndingPresentationHandler> presentationHandler;
    State currentState = State::WaitingForStability;
    int finalLevelScore = 0;
    bool isWinTold = false;
};
