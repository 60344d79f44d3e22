#pragma once

#include "board/engine/Events.h"
#include "foundation/base/Hears.h"
#include "server/cloud/save/CloudSaveService.h"
#include "ui/menu/MenuTask.h"

// Lets code of lower folders open the settings, whose popup implements this.
class AccountSettings {
  public:
    static void OpenAccount();  // opens the settings on the page of the player's account
    virtual void OpenAccountTab() = 0;

  protected:
    ~AccountSettings() = default;
};

// When the main menu opens, tells the player what keeps his progress from being saved.
class CloudSaveMessenger : public virtual Living {
  public:
    explicit CloudSaveMessenger(CloudSaveService& cloudSave);

    bool IsInstallPlayGamesMessageExists() const;
    bool IsAuthenticationFailedMessageExists() const;
    bool HasDeviceConflict() const;
    bool IsConflictMessageExists() const;

  private:
    void ShowInstallPlayGamesMessage(MenuTurn turn);
    void ShowAuthenticationFailedMessage(MenuTurn turn);
    void ShowDeviceConflictMessage(MenuTurn turn);
    void ShowConflictMessage(MenuTurn turn);
    void RememberConflict();
    void LeadToSettings(const std::string& message, const MenuTurn& turn);
    void TrySignInAgain();

    CloudSaveService& cloudSave;
    int shownDeviceConflicts = 0;  // in this run
    bool isConflictShown = false;  // in this run
    MenuTask install, signInProblem, deviceConflict, conflict;
    Hears<MainMenuOpenEvent> menuOpened{*this, &CloudSaveMessenger::TrySignInAgain};
};
