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
#include "foundation/base/Hears.h"
#include "foundation/base/SequentialSortedTaskChain.h"
#include "shell/framework/GameState.h"
#include "ui/tutorial/Popup_Tutorial.h"

class BoardPresenterNew;
class GainedCoinsPresentationController;
class HedgesBounceController;
class LevelDifficultyUIController;
class LevelStatePresentationController;
class PowerUpContainer;

// The screen that owns one level while it is played. It runs the rules, shows the board, and carries out what follows
// after the end of the level. Each kind of level has its own screen, which fills in the hooks.
class GameplayState : public GameState, public BoardScaled, public LevelRewardReceiver {
  public:
    // Call this once, right after opening the screen. It returns false if the level is refused or fails. Then the log
    // says why, and nothing was spent.
    bool Setup(BoardConfig& newBoardConfig, int levelIndex);

    GameplayController& Controller() const { return *gameplayController; }
    BoardConfig& GetBoardConfig() const { return *boardConfig; }
    int CurrentLevelIndex() const { return selectedLevelIndex; }
    int GetInGameTime() const;                                                            // in whole seconds
    bool IsLevelStartResourcesConsumed() const { return isLevelStartResourcesConsumed; }  // a life was taken for it
    float BoardScale() const override { return boardScale; }
    float SideScale() const override;
    static float ScaleFor(int boardWidth, float screenAspect);  // wide boards shrink on screens that are nearly square
    LevelStatePresentationController& Hud() const;
    GainedCoinsPresentationController& GainedCoins() const;
    virtual bool PaysCoins() const { return true; }  // for a win; its last moves count them

    // --- The end of the level. Features add their own steps. A step replaces an earlier one with the same id.
    static constexpr int PiggyBankStep = 5, WinPopupStep = 10, LastStep = 100;  // the lowest comes first
    void RegisterWinLevelEndingTask(std::shared_ptr<LevelEndingTask> task, int priority, std::string_view id);
    void RegisterLoseLevelEndingTask(std::shared_ptr<LevelEndingTask> task, int priority, std::string_view id);
    void HandlePreWin();  // from here on the player cannot leave the level before the win is granted
    void HandleGameEnding(LevelResult result, Ptr<StopConditinon> losingCause, int score);
    void DoubleTheLevelReward() override;
    virtual void HandleRewardDoubling(int addedScore) = 0;

    // --- Leaving
    void FinishGameClick();  // the exit button
    void Replay();
    void Back() override {}

    // --- Warnings before a reward is lost. They register themselves, and are dropped when they are destroyed.
    void RegisterRewardLossWarning(RewardLossWarning& warning);
    Ptr<RewardLossWarning> CurrentRewardLossWarning() const;  // the most urgent one with something at stake

    ScreenPlace ReportedAs() const override;
    void Describe(Fields& field) override;

  protected:
    // The hooks in which kinds of levels differ
    virtual std::unique_ptr<LifeConsumer> CreateLifeConsumer() = 0;
    virtual void PreSetup(BoardConfig& levelConfig, int levelIndex) = 0;
    virtual void PostSetup(GameplayController& controller, BoardConfig& levelConfig, int levelIndex) = 0;
    virtual std::string ExitMessage() const;  // the question before leaving
    virtual void OnAborted() = 0;             // the player leaves; take him back to where he came from
    virtual void HandleInternalPreGameEnding(LevelResult result, Ptr<StopConditinon> losingCause, int score) = 0;
    // The level is won, but its coins are still being counted, and the app may be closed meanwhile. Store all that the
    // win brings in any case here; it is written together with what the listeners of LevelEndedEvent store.
    virtual void OnWinBegun(int leastScore) {}
    virtual void OnResumeSucceed() {}
    virtual void ReloadLevel() = 0;

    virtual std::string LevelType() const { return GetNode().Name(); }  // the name of this kind of level in analytics

    // For use in the hooks
    void SetupGameOverPopup(Ptr<StopConditinon> losingCause, Popup_GameOver& popup, int currentLife,
                            Delegate<> exitAction);

    void OnCreated() override { ServiceLocator::Replace<LevelRewardReceiver>(*this); }
    void OnSizeChanged() override;
    void Update() override;
    void OnPauseChanged(bool paused) override;
    void OnQuit() override { OnPauseChanged(true); }  // closing the window counts as a pause
    void OnDestroyed() override;

  private:
    void Prepare(BoardConfig& newBoardConfig, int levelIndex);
    void OnLevelEnded(const LevelEndedEvent& ended);
    void SetupBoardScale();
    void MakeRoomForBoard();
    void SetupPresentation();
    void AskBeforeLeaving();
    void WarnBeforeLeaving(const Popup_ConfirmBox::ConfirmPopupTexts& texts);
    void AbortLevel();
    void GiveUp();  // after a loss
    void OnClosed();
    GameOverPopupGaveUpCallbackDefinitions WarnBefore(const GameOverPopupGaveUpCallbackDefinitions& givingUp,
                                                      const GameOverPopupGeneralDefinitions& general,
                                                      const GameOverPopupResumeCallbackDefinitions& resume,
                                                      Popup_GameOver& popup);
    void HandleGameOverPopupResume(Popup_GameOver& popup);
    void HandleGameOverPopupVideoResume(Popup_GameOver& popup);
    void HandleGameOverPopupReplay();

    Ref<Node> content;  // everything of the level that can be seen
    Ref<BoardPresenterNew> boardPresenter;
    Ref<LevelStatePresentationController> levelStatePresentationController;
    Ref<GainedCoinsPresentationController> gainedCoinsPresentationController;
    Ref<PowerUpContainer> powerUpContainer;
    Ref<HedgesBounceController> hedgesBounceController;
    Ref<LevelDifficultyUIController> levelDifficultyUIController;

    std::unique_ptr<LevelMemory> memory;  // holds the objects of the level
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
    std::optional<LevelResult> ending;  // set from the end of the level until the player continues it
    bool hasLeft = false;               // by the exit, by giving up or to try again
    Hears<LevelEndedEvent> levelEnded{*this, &GameplayState::OnLevelEnded};
};

// Sent when a level is visible and about to be played.
struct LevelPresentationInitializedEvent : GameEvent {
    LevelPresentationInitializedEvent(GameplayController& gpc, int levelIndex) : gpc(gpc), levelIndex(levelIndex) {}

    GameplayController& gpc;
    int levelIndex;
};
