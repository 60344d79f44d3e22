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

// The wheel's button in the main menu. It counts down to the next free turn, or says that one is ready.
class LuckySpinnerMainMenuButton : public Base {
  public:
    void Setup(Delegate<> newOnClick) { onClick = std::move(newOnClick); }
    void GotoValidState();
    void GotoNotValidState();  // the server's time is unknown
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

// Opens the wheels that the main menu offers, each once the reward of the previous one was claimed. If the free one is
// ready, it comes first, then the one for an advert, then the one for coins. Otherwise only the one for coins opens,
// after the one for an advert if the game ended during that advert.
class LuckySpinnerMainMenuManager : public virtual Service {
  public:
    // Without a server, the device's clock decides when the next free turn comes.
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
    void ReplaceByFreeSpinner();
    void Open(std::unique_ptr<LuckySpinnerHandler> handler, Delegate<> next = {});

    bool IsTutorialDue() const;
    void ShowTutorial(MenuTurn turn);

    const LuckySpinnerMainMenuSettings settings = Authored<LuckySpinnerMainMenuSettings>();
    const Question<bool> isWithoutServer;
    std::unique_ptr<LuckySpinnerHandler> openSpinner;
    Ref<LuckySpinnerMainMenuButton> button;
    WaitingScreenController waiting;
    Connection timeSync;
    MenuTask tutorial{MainMenuTasksPriorities::SpinnerUnlockTutorialTask,
                      {*this, &LuckySpinnerMainMenuManager::IsTutorialDue},
                      {*this, &LuckySpinnerMainMenuManager::ShowTutorial},
                      "SpinnerUnlockTutorialTask"};
};

// The player has had his free turn.
struct TimeBasedLuckSpinnerRewardClaimedEvent : GameEvent {};
