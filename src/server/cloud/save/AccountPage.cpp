/*
 * Runs the account page of the settings and the work behind its buttons. AccountPage draws itself
 * from the state of the cloud save service and passes the clicks on to AccountActions, a service
 * that outlives the page. There, saving and signing in report back so that the page can redraw
 * itself. Restoring goes from an optional code through a confirmation and a backup to the load,
 * with one more question if the saved game is behind this one. Deleting clears the device only
 * after the server has confirmed that the account is gone.
 */
#include "server/cloud/save/AccountPage.h"

#include <fmt/format.h>

#include "economy/GameProfiler.h"
#include "foundation/base/KeyValueStore.h"
#include "foundation/platform/DeviceService.h"
#include "kit/Log.h"
#include "kit/Text.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/scene/Runtime.h"
#include "server/ServerConfigManager.h"
#include "server/client/BrisquelServerCommunicationService.h"
#include "server/client/DeleteAccountRequest.h"
#include "server/cloud/save/PlayerSaveBackupService.h"
#include "server/cloud/save/SaveCodePopups.h"
#include "shell/framework/DeviceData.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "ui/notifications/NotificationService.h"
#include "ui/popups/Popup_ConfirmBox.h"

using enum AuthenticationStatus;

const Named<AccountPage, Base> named("AccountPage");

namespace {

AccountActions& Actions() { return ServiceLocator::Find<AccountActions>(); }

// Returns the key of a text, not the text. The order matters: a service that is switched off hides
// missing Play Games, which in turn hides the state of the sign-in.
std::string StatusTerm(AuthenticationStatus status) {
    const CloudSaveService& cloudSave = CloudSave();
    if (!cloudSave.IsServiceActive()) return "Message/AccountTab/CloudSaveDeactivated";
    if (!cloudSave.IsAllDependenciesResolved()) return "Message/AccountTab/PlayGamesNotInstalled";
    // The name of the status becomes part of the key, so each status that gets here needs a text
    // of its own. DifferentEmptyAccount, for example, looks for
    // "Message/CloudSaveStatusDesc/DifferentEmptyAccount".
    if (status != NotAuthenticated && status != AuthenticationFailed)
        return fmt::format("Message/CloudSaveStatusDesc/{}", NameOf(status));
    return cloudSave.IsAuthenticationInProgress() ? "Message/AccountTab/SigningIn" : "Message/AccountTab/NotSignedIn";
}

// If the account does not let this device save, trying again is no use.
std::string WhyNotSaved() {
    // A failed sign-in gets the plain failure text as well, since the account itself has refused
    // nothing. In the other cases the description of the status is put into the refusal as its
    // reason.
    const AuthenticationStatus status = CloudSave().Status();
    if (CloudSave().CanPlayerSave() || status == AuthenticationFailed)
        return Localized("Message/AccountTab/SaveProgressFailed");
    return Localized("Message/AccountTab/SaveProgressRefused", Localized(StatusTerm(status)));
}

}  // namespace

// --- The page

void AccountPage::OnEnabled() {
    // The connection brings later changes of the status, and the call below draws the present one.
    // OnDisabled cuts the connection, so a hidden page is not redrawn by it.
    authentications = CloudSave().OnAuthenticateCallBack.Connect({*this, &AccountPage::Show});
    Show(CloudSave().Status());
}

// Sets every part of the page anew from the service and keeps no state between calls, so it can be
// called at any time, in any order.
void AccountPage::Show(AuthenticationStatus status) {
    CloudSaveService& cloudSave = CloudSave();
    const bool isActive = cloudSave.IsServiceActive();
    const bool isInstalled = cloudSave.IsAllDependenciesResolved();
    // The status is checked along with the server's sign-in, so the buttons for saving and loading
    // don't show next to a text that says the player is not signed in.
    const bool isSignedIn = cloudSave.IsServerAuthenticated() && status != NotAuthenticated &&
                            status != AuthenticationFailed && isInstalled && isActive;
    // Exactly one choice is visible: save and load, sign in, or install Play Games. If the service
    // is off, save and load are shown but can't be pressed, so the page is not left without
    // buttons.
    saveButton->SetActive(isSignedIn || !isActive);
    loadButton->SetActive(isSignedIn || !isActive);
    saveButton->Get<Button>()->SetInteractable(isActive && cloudSave.CanPlayerSave());
    loadButton->Get<Button>()->SetInteractable(isActive && cloudSave.IsStatusAcceptableToRestore());
    signInButton->SetActive(isActive && isInstalled && !isSignedIn);
    signInButton->Get<Button>()->SetInteractable(!cloudSave.IsAuthenticationInProgress());
    installPlayGamesButton->SetActive(isActive && !isInstalled);
    playerCodeSection->SetActive(isSignedIn && cloudSave.HasSaveCodes());
    authorizationCodeText->SetText(Uppered(cloudSave.GetLocalSavedAuthorizationKey()));
    cloudSaveStatusText->SetText(Localized(StatusTerm(status)));

    const CloudSaveRequestStatus lastSave = cloudSave.LastSaveRequestStatus();
    const bool isSaved = lastSave == CloudSaveRequestStatus::Successful;
    // The line stays blank until a save has been tried, and also while the account can't save or
    // the service is off. After a failed save on a good account it reads "GameNotSaved" in
    // notSavedColor.
    const bool hasTried = lastSave != CloudSaveRequestStatus::NotRequested && cloudSave.IsStatusAcceptableToSave();
    saveStatusText->SetColor(isSaved ? savedColor : notSavedColor);
    saveStatusText->SetText(
        hasTried && isActive ? Localized(isSaved ? "Message/AccountTab/GameIsSaved" : "Message/AccountTab/GameNotSaved")
                             : "");
}

void AccountPage::SaveGameOnCloud() {
    // The status is read when the save is done, not when it starts, as the save may have changed
    // it.
    Actions().Save({*this, [this] { Show(CloudSave().Status()); }});
}
void AccountPage::SignInToAccount() {
    // Locks the button at once against a second tap. The redraw at the end unlocks it if no
    // sign-in is running any more.
    signInButton->Get<Button>()->SetInteractable(false);
    cloudSaveStatusText->SetText(Localized("Message/AccountTab/SigningIn"));
    Actions().SignIn({*this, [this] { Show(CloudSave().Status()); }});
}
void AccountPage::LoadGameFromCloud() { Actions().AskForCodeAndRestore(); }
void AccountPage::DeleteAccount() { Actions().AskAndDeleteAccount(); }
void AccountPage::OpenSaveCodePanel() { GameManager::Instance()->OpenPopup<Popup_SaveCode>(); }
void AccountPage::GoToInstallPlayGames() {
    GameManager::Instance()->ClosePopup(false);
    ServiceLocator::Find<Device>().OpenLink(ServerConfig::Block<std::string>("playGamesDownloadLink"));
}

void AccountPage::Describe(Fields& field) {
    Base::Describe(field);
    field("saveButton", saveButton);
    field("loadButton", loadButton);
    field("signInButton", signInButton);
    field("installPlayGamesButton", installPlayGamesButton);
    field("playerCodeSection", playerCodeSection);
    field("authorizationCodeText", authorizationCodeText);
    field("cloudSaveStatusText", cloudSaveStatusText);
    field("saveStatusText", saveStatusText);
    field("savedColor", savedColor);
    field("notSavedColor", notSavedColor);
    field.Call("SaveGameOnCloud", &AccountPage::SaveGameOnCloud);
    field.Call("LoadGameFromCloud", &AccountPage::LoadGameFromCloud);
    field.Call("SignInToAccount", &AccountPage::SignInToAccount);
    field.Call("GoToInstallPlayGames", &AccountPage::GoToInstallPlayGames);
    field.Call("OpenSaveCodePanel", &AccountPage::OpenSaveCodePanel);
    field.Call("DeleteAccount", &AccountPage::DeleteAccount);
}

// --- Saving and signing in

void AccountActions::Save(Delegate<> onDone) {
    waiting.BegingWaiting();
    // Must be read before the save, because the callback may find another status. A first save
    // into an empty account makes the code that was shown before out of date.
    const bool hasNewCode = cloudSave.Status() == DifferentEmptyAccount;
    cloudSave.Save({*this, [this, hasNewCode, onDone](CloudSaveRequestStatus status) {
                        waiting.CloseWaiting();
                        const bool isSaved = status == CloudSaveRequestStatus::Successful;
                        if (isSaved && hasNewCode) Popup_SaveCode::ForgetFormerCode();
                        Popup_ConfirmBox::Tell(isSaved ? Localized("Message/AccountTab/SaveProgressSuccessfull")
                                                       : WhyNotSaved());
                        // Runs after a failure too, so that the page shows the new state either
                        // way.
                        onDone();
                    }});
}

void AccountActions::SignIn(Delegate<> onDone) {
    waiting.BegingWaiting();
    cloudSave.Authenticate({*this, [this, onDone](AuthenticationStatus status) {
                                waiting.CloseWaiting();
                                // Only the failure needs a box of its own. The page shows the
                                // other results when onDone redraws it.
                                if (status == AuthenticationFailed)
                                    Popup_ConfirmBox::Tell(
                                        Localized("Message/CloudSaveStatusDesc/ZelvaneAccount/AuthFailed"));
                                onDone();
                            }});
}

// --- Restoring

void AccountActions::AskForCodeAndRestore() {
    // Without save codes the same path is taken with a blank code, so the confirmation is never
    // skipped.
    if (cloudSave.HasSaveCodes())
        GameManager::Instance()->OpenPopup<Popup_SaveCodeInput>(
            Delegate<const std::string&>(*this, &AccountActions::AskAndRestore));
    else
        AskAndRestore("");
}

void AccountActions::AskAndRestore(const std::string& code) {
    Popup_ConfirmBox::Ask(Localized("Message/AccountTab/RestoreAccountConfirmation"),
                          {*this, [this, code](bool isSure) {
                               // The player's present level is the lowest that he accepts without
                               // another question. A saved game behind it leads to AskAndGoBack.
                               if (isSure) Restore(code, Profile().LastUnlockedLevel());
                           }});
}

// This game is further than the saved one. That one is loaded again if the player agrees, as another device may save
// while he thinks about it.
void AccountActions::AskAndGoBack(const std::string& code) {
    // Restore opened the wait box, and this path does not pass through OnRestored, which would
    // otherwise close it.
    waiting.CloseWaiting();
    const char* question = cloudSave.CanPlayerSave() ? "Message/AccountTab/RestoreEarlierLevelConfirmation"
                                                     : "Message/AccountTab/RestoreEarlierLevelOrStopSaving";
    // Levels are shown one higher than they are stored: a savedLevel of 41 reads as 42.
    Popup_ConfirmBox::AskBeforeLoss(Localized(question, savedLevel + 1, Profile().LastUnlockedLevel() + 1),
                                    {*this, [this, code, lowestLevel = savedLevel](bool isSure) {
                                         if (isSure) Restore(code, lowestLevel);
                                     }});
}

// Loads the save that belongs to the code, unless its level is below lowestLevel. It can run twice
// for one wish of the player: first with his present level, then with the lower one he agreed to.
void AccountActions::Restore(const std::string& code, int lowestLevel) {
    try {
        // The load replaces the local game, so it must not start before the backup exists. If the
        // backup throws, the player is told and his game stays as it is.
        ServiceLocator::Find<PlayerSaveBackupService>().StoreNewBackup();
    } catch (const std::exception& reason) {
        LogError(fmt::format("Cloud Save | Nothing is restored without a backup: {}", reason.what()));
        return Popup_ConfirmBox::Tell(Localized("Message/AccountTab/LoadProgressFailed"));
    }
    waiting.BegingWaiting();
    // Decides whether the loaded save may replace the local game. With a lowestLevel of 57, a save
    // at 41 is turned down and one at 57 is taken. A save without a level counts as lowestLevel
    // and passes. The level is kept even when the save is turned down, as AskAndGoBack shows it to
    // the player.
    const auto isWanted = [this, lowestLevel](const JsonCloudDataStorage& save) {
        savedLevel = save.GetInt("lastUnlockedLevel", lowestLevel);
        return savedLevel >= lowestLevel;
    };
    // The code is noted before the load, so that the callback can tell whether the load has
    // switched to another one.
    const auto take = [this, code,
                       formerCode = cloudSave.GetLocalSavedAuthorizationKey()](CloudSaveRequestStatus status) {
        if (cloudSave.GetLocalSavedAuthorizationKey() != formerCode) Popup_SaveCode::ForgetFormerCode();
        // NotRequested means here that isWanted turned the save down. It is not an error, so the
        // player is asked instead of being told of a failure.
        status == CloudSaveRequestStatus::NotRequested ? AskAndGoBack(code) : OnRestored(status);
    };
    cloudSave.TryResolveAuthenticationAndLoad(code, {*this, take}, {*this, isWanted});
}

void AccountActions::OnRestored(CloudSaveRequestStatus status) {
    waiting.CloseWaiting();
    // The first match wins, so the warning that the game will close appears only for failures
    // other than a missing save.
    const char* message = status == CloudSaveRequestStatus::Successful ? "Message/AccountTab/LoadProgressSuccessfull"
                          : status == CloudSaveRequestStatus::NoSavedDataExists ? "Message/AccountTab/UserHasNotSaved"
                          : cloudSave.MustRestart() ? "Message/AccountTab/LoadProgressFailedAndCloses"
                                                    : "Message/AccountTab/LoadProgressFailed";
    Popup_ConfirmBox::Tell(Localized(message), {*this, [this] {
                                                    // Quits after the player has closed the message, so
                                                    // that he can read why.
                                                    if (cloudSave.MustRestart()) Runtime::Get().Quit();
                                                }});
}

// --- Deleting

void AccountActions::AskAndDeleteAccount() {
    Popup_ConfirmBox::AskBeforeLoss(Localized("Message/AccountTab/DeleteAccountConfirmation"),
                                    {*this, [this](bool isSure) {
                                         if (isSure) DeleteAccount();
                                     }});
}

void AccountActions::DeleteAccount() {
    waiting.BegingWaiting();
    const auto take = [this](const HttpResponse<>& response) {
        waiting.CloseWaiting();
        // Only a 401 from the server means that the player no longer exists. This device makes one itself if it could
        // not sign in.
        const bool isUnknown = response.statusCode == 401 && response.isFromServer;
        // An account that is already gone counts as deleted. If an earlier try worked but its
        // answer got lost, the next one gets a 401, and without this case the player could never
        // finish.
        if (response.IsShowingSuccess() || isUnknown) return ClearLocalFilesAndQuit();
        const Popup_ConfirmBox::ConfirmPopupTexts texts{Localized("Message/Network/ServerNotResponse"),
                                                        Localized("UI/General/Again"), Localized("UI/General/Cancel")};
        const auto answer = [this](bool isAgain) {
            // Goes back to the confirmation, not straight to the request, so each request follows
            // a fresh yes.
            if (isAgain) AskAndDeleteAccount();
        };
        GameManager::Instance()->OpenPopup<Popup_ConfirmBox>(texts, true, Delegate<bool>(*this, answer));
    };
    ServiceLocator::Find<BrisquelServerCommunicationService>().ServerRequestHandler().Send(DeleteAccountRequest(),
                                                                                           {*this, take});
}

// Runs only once the account is gone from the server, because nothing here can be undone. The
// notifications are switched off before DeleteAll, so that anything stored by switching them off
// is wiped as well.
void AccountActions::ClearLocalFilesAndQuit() {
    Runtime::Get().Quit();  // first, as scripts save what they know when the game quits
    NotificationService& notifications = ServiceLocator::Find<NotificationService>();
    for (const auto& one : notifications.Notifications()) notifications.SetActive(*one, false);
    KeyValues().DeleteAll();
    Quorvix::DeviceData::Clear();
}
