#pragma once

#include "runtime/interface/Control.h"
#include "server/cloud/save/CloudSaveService.h"
#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"
#include "ui/popups/Popup_WaitBox.h"

// On this page of the settings the player saves, restores and deletes his game. What he starts here goes on even if he
// closes the page.
class AccountPage : public Base {
  public:
    void SaveGameOnCloud();
    void LoadGameFromCloud();
    void SignInToAccount();
    void GoToInstallPlayGames();
    void OpenSaveCodePanel();
    void DeleteAccount();

    void Describe(Fields& field) override;

  protected:
    void OnEnabled() override;
    void OnDisabled() override { authentications.Disconnect(); }

  private:
    void Show(AuthenticationStatus status);

    Ref<Node> saveButton;
    Ref<Node> loadButton;
    Ref<Node> signInButton;
    Ref<Node> installPlayGamesButton;
    Ref<Node> playerCodeSection;
    Ref<TextAdapter> authorizationCodeText;
    Ref<TextAdapter> cloudSaveStatusText;
    Ref<TextAdapter> saveStatusText;
    Color savedColor = Color::White;
    Color notSavedColor = Color::White;
    Connection authentications;
};

// What the buttons of the page do.
class AccountActions : public virtual Service {
  public:
    explicit AccountActions(CloudSaveService& cloudSave) : cloudSave(cloudSave) {}

    void Save(Delegate<> onDone);
    void SignIn(Delegate<> onDone);
    void AskForCodeAndRestore();
    void AskAndDeleteAccount();

  private:
    void AskAndRestore(const std::string& code);
    void AskAndGoBack(const std::string& code);
    void Restore(const std::string& code, int lowestLevel);
    void OnRestored(CloudSaveRequestStatus status);
    void DeleteAccount();
    void ClearLocalFilesAndQuit();

    CloudSaveService& cloudSave;
    int savedLevel = 0;  // of the game that was last loaded
    WaitingScreenController waiting;
};
