#pragma once

#include <memory>

#include "economy/view/luckyspinner/LuckySpinnerHandler.h"
#include "foundation/base/Authored.h"
#include "foundation/platform/Base.h"
#include "kit/Question.h"
#include "kit/Signal.h"
#include "ui/RemainedTimePresenter.h"
#include "ui/menu/MainMenuTasksPriorities.h"
#include "ui/menu/MenuTask.h"
#include "ui/popups/Popup_WaitBox.h"

// The wheel's button in the main menu: it counts down to the next free turn, or says that there is one.
class LuckySpinnerMainMenuButton : public Base {
  public:
    void Setup(Delegate<> newOnClick) { onClick = std::move(newOnClick); }
    void GotoValidState();
    void GotoNotValidState();  // nobody knows what time it is
    void OnClick() { onClick(); }

    void Describe(Fields& field) override;

  private:
    void GotoTimerFinishedState();

    Ref<Node> readyBanner;
    Ref<RemainedTimePresenter> remainedTimePresenter;
    Delegate<> onClick;
};

struct LuckySpinnerMainMenuSettings {
    int mainMenuSpinnerUnlockLevel = 0;  // counted from 0

    void Describe(Fields& field) { field("mainMenuSpinnerUnlockLevel", mainMenuSpinnerUnlockLevel); }
};

// Opens the wheels that the main menu offers: the free one if it is ready, then the one for an advert, then the one for
// coins, each once the reward of the one before was claimed. Whose game ended during the advert begins with that one.
class LuckySpinnerMainMenuManager : public virtual Service {
  public:
    // Where there is no server, the device's clock says when the next free turn comes.
    explicit LuckySpinnerMainMenuManager(Question<bool> newIsWithoutServer = {});

  private:
    bool IsMinRequiredLevelReached() const;
    bool IsValidToOpenLuckySpinner() const;

    void CreateButton(Node& column);
    void UpdateMainMenuButtonState();
    void OnButtonClick();
    void SyncTimeWithServer();

    void TryOpenSpinner();
    void OnFreeSpinClaimed();
    void OpenAdsBasedSpinner();
    void OpenCoinBasedSpinner();
    void Open(std::unique_ptr<LuckySpinnerHandler> handler, void (LuckySpinnerMainMenuManager::*next)());
    void HandleAllPossibleSpinnersOpeningsFinished();

    bool IsTutorialDue() const;
    void ShowTutorial(MenuTurn turn);

    const LuckySpinnerMainMenuSettings settings = Authored<LuckySpinnerMainMenuSettings>();
    const Question<bool> isWithoutServer;
    std::unique_ptr<LuckySpinnerHandler> open;
    Ref<LuckySpinnerMainMenuButton> button;
    WaitingScreenController waiting;
    bool shouldPropagateSpinnerClaimedEvent = false;
    Connection timeSync;
    MenuTask tutorial{MainMenuTasksPriorities::SpinnerUnlockTutorialTask,
                      {*this, &LuckySpinnerMainMenuManager::IsTutorialDue},
                      {*this, &LuckySpinnerMainMenuManager::ShowTutorial},
                      "SpinnerUnlockTutorialTask"};
};

// The player has had his free turn and all that followed it.
struct TimeBasedLuckSpinnerRewardClaimedEvent : GameEvent {};
