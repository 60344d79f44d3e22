#pragma once

#include <memory>

#include "economy/Reward.h"
#include "foundation/base/EventManager.h"
#include "foundation/base/SequentialSortedTaskChain.h"
#include "runtime/templates/Reaction.h"
#include "shell/framework/GameState.h"
#include "ui/level/HookContainer.h"
#include "ui/menu/HudPresentationController.h"
#include "ui/rewards/BaseRewardPresentation.h"
#include "ui/widgets/ScalableGridLayout.h"

class GameplayController;
class Popup_WinBase;

// A step that runs while a win popup appears.
class LevelWinPopupTask : public Task {
  public:
    explicit LevelWinPopupTask(Popup_WinBase& winPopup) : winPopup(winPopup) {}

    void Execute(Delegate<> onComplete, Delegate<>) override { ExecuteLevelWinPopupTask(std::move(onComplete)); }
    float Progress() const override { return 1; }
    bool IsCompleted() const override { return false; }

  protected:
    virtual void ExecuteLevelWinPopupTask(Delegate<> onComplete) = 0;

    Ref<Popup_WinBase> winPopup;
};

// The base of the popups for a won level. Its rewards lie in a row, from which they fly to the counters above. Features
// add their own rewards and badges when they hear of the events below.
class Popup_WinBase : public GameState {
  public:
    void Setup(GameplayController& newGameplayController, int newScore, Delegate<> newOnExit);

    // Until all tasks are done the popup cannot be skipped.
    void AddTask(std::shared_ptr<LevelWinPopupTask> task, int priority, std::string_view id);

    // A second reward of the same kind flies into the first.
    void CreateRewardPresentationAtBottom(const Reward& reward, float movingDelay);
    void AddRewardPresentationAtBottom(BaseRewardPresentation& rewardPresentation, float movingDelay);
    Ptr<BaseRewardPresentation> TryFindBottomRewardPresentation(const Reward& forReward) const;
    void StartCollectingBottomRewards();

    void Skip();
    void OnExitClick();
    void OverrideExiting(Delegate<> newOnExit) { onExit = std::move(newOnExit); }
    void Back() override {}

    HudPresentationController& GetHudPresentationController() const { return *hudPresentationController; }
    ScreenPlace ReportedAs() const override { return {.port = {"Win", ""}}; }

    HookContainer& GetHookContainer() const { return *hookContainer; }
    int Score() const { return score; }

    void Describe(Fields& field) override;

  protected:
    virtual void InternalSetup() = 0;

    Ref<GameplayController> gameplayController;

  private:
    void OnTasksDone();

    Ref<HudPresentationController> hudPresentationController;
    Ref<HookContainer> hookContainer;
    Ref<ScalableGridLayout> bottomRewardLayoutController;
    Ref<Node> bottomRewardCreationPositionHolder;
    Ref<Node> blockerObject;
    Reaction onSkip;

    int score = 0;
    Delegate<> onExit;
    SequentialSortedTaskChain taskChain;
    std::vector<Ref<BaseRewardPresentation>> bottomRewardPresentations;
    bool canSkip = false;
};

struct WinPopupEvent : GameEvent {
    explicit WinPopupEvent(Popup_WinBase& winPopup) : winPopup(winPopup) {}

    Popup_WinBase& winPopup;
};
struct PopupWinOpenedEvent : WinPopupEvent {  // time to add hooks
    using WinPopupEvent::WinPopupEvent;
};
struct PopupWinSetupEvent : WinPopupEvent {  // time to add rewards
    using WinPopupEvent::WinPopupEvent;
};

// Celebrates while the moves that are left are played out on the board.
class Popup_WinCeleberation : public GameState {
  public:
    void Setup(Delegate<> newOnSkipAction, Delegate<> newOnGoalsDoneMessageFinished);

    void OnGoalsDoneMessageFinished() { onGoalsDoneMessageFinished(); }  // called by the template after the message
    void Skip() { onSkipAction(); }
    void Back() override {}
    void Describe(Fields& field) override;

  private:
    Delegate<> onSkipAction;
    Delegate<> onGoalsDoneMessageFinished;
};
