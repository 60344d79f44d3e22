#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "board/engine/Events.h"
#include "board/engine/GameplayController.h"
#include "board/engine/LifeConsumer.h"
#include "board/model/config/BoardConfig.h"
#include "board/view/screen/LevelEndingTask.h"
#include "board/view/screen/RewardLossWarning.h"
#include "economy/RewardReceivers.h"
#include "foundation/base/SequentialSortedTaskChain.h"
#include "shell/framework/GameState.h"
#include "ui/tutorial/Popup_Tutorial.h"

class BoardPresenterNew;
class GainedCoinsPresentationController;
class HedgesBounceController;
class LevelDifficultyUIController;
class LevelStatePresentationController;
class PowerUpContainer;

// The screen that owns one level while it is played: it runs the rules, shows them, and carries out what follows when
// the level has ended. Each kind of level has a screen of its own that fills in the hooks.
class GameplayState : public GameState, public BoardScaled, public LevelRewardReceiver {
  public:
    // Once, right after the screen was opened. False when the level is refused or fails, which the log explains; then
    // nothing was spent.
    bool Setup(BoardConfig& newBoardConfig, int levelIndex);

    GameplayController& Controller() const { return *gameplayController; }
    BoardConfig& GetBoardConfig() const { return *boardConfig; }
    int CurrentLevelIndex() const { return selectedLevelIndex; }
    int GetInGameTime() const;                                                            // in whole seconds
    bool IsLevelStartResourcesConsumed() const { return isLevelStartResourcesConsumed; }  // the life for it is taken
    float BoardScale() const override { return boardScale; }
    float SideScale() const override;
    static float ScaleFor(int boardWidth, float screenAspect);  // wide boards shrink on screens that are nearly square
    LevelStatePresentationController& Hud() const;
    GainedCoinsPresentationController& GainedCoins() const;

    // --- The end of the level. Features add their steps; a later one under the same id takes the place of the first.
    void RegisterWinLevelEndingTask(std::shared_ptr<LevelEndingTask> task, int priority, std::string_view id);
    void RegisterLoseLevelEndingTask(std::shared_ptr<LevelEndingTask> task, int priority, std::string_view id);
    void HandlePreWin();  // from here on nobody leaves the level before the win is granted
    void HandleGameEnding(LevelResult result, Ptr<StopConditinon> losingCause, int score);
    void DoubleTheLevelReward() override;
    virtual void HandleRewardDoubling(int addedScore) = 0;

    // --- Leaving
    void FinishGameClick();  // the exit button
    void Replay();
    void Back() override {}

    // --- Warnings before a reward is lost. They register themselves, and leave by dying.
    void RegisterRewardLossWarning(RewardLossWarning& warning);
    Ptr<RewardLossWarning> CurrentRewardLossWarning() const;  // of those with something at stake

    ScreenPlace ReportedAs() const override;
    void Describe(Fields& field) override;

  protected:
    // What kinds of levels differ in
    virtual std::unique_ptr<LifeConsumer> CreateLifeConsumer() = 0;
    virtual void PreSetup(BoardConfig& levelConfig, int levelIndex) = 0;
    virtual void PostSetup(GameplayController& controller, BoardConfig& levelConfig, int levelIndex) = 0;
    virtual std::string ExitMessage() const;  // the exit question
    virtual void OnAborted() = 0;             // the player leaves, and has to get to where he came from
    virtual void HandleInternalPreGameEnding(LevelResult result, Ptr<StopConditinon> losingCause, int score) = 0;
    virtual void OnResumeSucceed() {}
    virtual void ReloadLevel() = 0;

    virtual std::string LevelType() const { return GetNode().Name(); }  // for those who measure the game

    // What their hooks are made of
    void SetupGameOverPopup(Ptr<StopConditinon> losingCause, Popup_GameOver& popup, int currentLife,
                            Delegate<> exitAction);

    void OnCreated() override { ServiceLocator::Replace<LevelRewardReceiver>(*this); }
    void OnSizeChanged() override;
    void Update() override;
    void OnPauseChanged(bool paused) override;
    void OnDestroyed() override;

  private:
    void Prepare(BoardConfig& newBoardConfig, int levelIndex);
    void SetupBoardScale();
    void MakeRoomForBoard();
    void SetupPresentation();
    void AskBeforeLeaving();
    void WarnBeforeLeaving(const Popup_ConfirmBox::ConfirmPopupTexts& texts);
    void AbortLevel();
    void GiveUp();  // the lost level
    void OnClosed();
    GameOverPopupGaveUpCallbackDefinitions WarnBefore(const GameOverPopupGaveUpCallbackDefinitions& givingUp,
                                                      const GameOverPopupGeneralDefinitions& general,
                                                      const GameOverPopupResumeCallbackDefinitions& resume,
                                                      Popup_GameOver& popup);
    void HandleGameOverPopupResume(Popup_GameOver& popup);
    void HandleGameOverPopupVideoResume(Popup_GameOver& popup);
    void HandleGameOverPopupReplay();

    Ref<Node> content;  // all that is seen of the level
    Ref<BoardPresenterNew> boardPresenter;
    Ref<LevelStatePresentationController> levelStatePresentationController;
    Ref<GainedCoinsPresentationController> gainedCoinsPresentationController;
    Ref<PowerUpContainer> powerUpContainer;
    Ref<HedgesBounceController> hedgesBounceController;
    Ref<LevelDifficultyUIController> levelDifficultyUIController;

    std::unique_ptr<LevelMemory> memory;  // the level's own
    std::unique_ptr<LifeConsumer> lifeConsumer;
    Ptr<GameplayController> gameplayController;
    Ptr<BoardConfig> boardConfig;
    int selectedLevelIndex = 0;
    SequentialSortedTaskChain winLevelEndingTaskChain;
    SequentialSortedTaskChain loseLevelEndingTaskChain;
    std::vector<Ref<RewardLossWarning>> rewardLossWarnings;
    double gameStartTime = 0;
    float boardScale = 1;
    bool isLevelStartResourcesConsumed = false;
    bool isWon = false;
    std::optional<LevelResult> ending;  // until the player goes on
    bool hasLeft = false;               // by the exit, by giving up or to try again
};

// A level can be seen and is about to be played.
struct LevelPresentationInitializedEvent : GameEvent {
    LevelPresentationInitializedEvent(GameplayController& gpc, int levelIndex) : gpc(gpc), levelIndex(levelIndex) {}

    GameplayController& gpc;
    int levelIndex;
};
