/*
 * Registers four messages as main menu tasks, each pairing a check for whether it is due with a
 * method that shows it. The checks read the state of the CloudSaveService together with what has
 * been shown already: persistent flags hold that across runs, plain members only for this run.
 * Showing a message marks it first and then opens a popup, which leads to the account settings or,
 * for the install message, to a link. Each opening of the main menu also tries a failed sign-in
 * again.
 */
#include "server/cloud/save/CloudSaveMessages.h"

#include <fmt/format.h>

#include "foundation/platform/DeviceService.h"
#include "kit/ValueType.h"
#include "server/ServerConfigManager.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "ui/menu/MainMenuTasksPriorities.h"
#include "ui/popups/Popup_ConfirmBox.h"

using enum AuthenticationStatus;

namespace {

// Compared with a count in memory, which starts at 0 in every run: the message is shown at 0, 1
// and 2, and no longer at 3.
constexpr int MostDeviceConflictsInARun = 3;

const PersistentBool isInstallShown("showInstallPlayGamesMessage");
const PersistentBool isConflictEverShown("showThisCloudConflictMessage");
const PersistentInt lastShownConflict("LastAuthenticationConflictStatus");
const PersistentBool isSignInProblemShown("ShowSignInProblemMessage");

}  // namespace

void AccountSettings::OpenAccount() {
    const Ptr<GameState> settings = GameManager::Instance()->OpenPopupByPath<GameState>("Popup_Settings");
    // Nothing happens if the popup did not open or does not implement AccountSettings.
    if (const Ptr<AccountSettings> pages = settings ? As<AccountSettings>(*settings) : nullptr) pages->OpenAccountTab();
}

CloudSaveMessenger::CloudSaveMessenger(CloudSaveService& cloudSave)
    : cloudSave(cloudSave),
      install(MainMenuTasksPriorities::InstallPlayGamesTask,
              {*this, &CloudSaveMessenger::IsInstallPlayGamesMessageExists},
              {*this, &CloudSaveMessenger::ShowInstallPlayGamesMessage}, "InstallPlayGamesTask"),
      signInProblem(MainMenuTasksPriorities::AuthFailedTask,
                    {*this, &CloudSaveMessenger::IsAuthenticationFailedMessageExists},
                    {*this, &CloudSaveMessenger::ShowAuthenticationFailedMessage}, "AuthFailedTask"),
      deviceConflict(
          MainMenuTasksPriorities::CloudDeviceConflictTask,
          {*this, [this] { return shownDeviceConflicts < MostDeviceConflictsInARun && HasDeviceConflict(); }},
          {*this, &CloudSaveMessenger::ShowDeviceConflictMessage}, "CloudDeviceConflictTask"),
      conflict(MainMenuTasksPriorities::SavedGameConflictTask,
               {*this, [this] { return !isConflictShown && IsConflictMessageExists(); }},
               {*this, &CloudSaveMessenger::ShowConflictMessage}, "SavedGameConflictTask") {}

// Signs in again if that failed without a network, or because it could not be read who saved last.
void CloudSaveMessenger::TrySignInAgain() {
    // If signing in is given up again, the player is told again.
    if (!cloudSave.HasGivenUp()) isSignInProblemShown.Set(false);
    // Only failures are tried again here, not conflicts. After giving up, it still signs in if the
    // back end counts as authenticated.
    if (cloudSave.Status() != AuthenticationFailed) return;
    if (cloudSave.IsServerAuthenticated() || !cloudSave.HasGivenUp()) cloudSave.Authenticate({});
}

// --- Which messages are due

bool CloudSaveMessenger::IsInstallPlayGamesMessageExists() const {
    return cloudSave.IsServiceActive() && !cloudSave.IsAllDependenciesResolved() && !isInstallShown.Get();
}
bool CloudSaveMessenger::IsAuthenticationFailedMessageExists() const {
    return cloudSave.IsServiceActive() && cloudSave.HasGivenUp() && !isSignInProblemShown.Get();
}
bool CloudSaveMessenger::HasDeviceConflict() const {
    return cloudSave.Status() == DifferentDeviceWithEmptyLocal || cloudSave.Status() == DifferentDeviceWithFullLocal;
}
bool CloudSaveMessenger::IsConflictMessageExists() const {
    const AuthenticationStatus status = cloudSave.Status();
    // Comes before the check of the service, so a switch is told even while the service is
    // inactive. The flag stays true for the whole run, and only isConflictShown keeps the message
    // from coming back.
    if (cloudSave.HasSwitchedCloudServer()) return true;
    if (!cloudSave.IsServiceActive() || status == NotAuthenticated || status == AuthenticationFailed ||
        status == Successful)
        return false;
    // Due again only when the state differs from the one told last. After DifferentEmptyAccount
    // (6), the same state stays silent in later runs, but DifferentFullAccount (7) is told.
    // ShowDeviceConflictMessage stores its state here too, so a device conflict told there is not
    // repeated by this message.
    return !isConflictEverShown.Get() || lastShownConflict.Get() != int(status);
}

// --- Showing them

void CloudSaveMessenger::ShowInstallPlayGamesMessage(MenuTurn turn) {
    isInstallShown.Set(true);
    const Popup_ConfirmBox::ConfirmPopupTexts texts{Localized("Message/CloudSave/InstallPlayGamesToSave"),
                                                    Localized("UI/General/IWant"), Localized("UI/General/LeaveIt")};
    const auto answer = [turn](bool isWanted) {
        if (!isWanted) return turn.GoOn();
        turn.End();
        ServiceLocator::Find<Device>().OpenLink(ServerConfig::Block<std::string>("playGamesDownloadLink"));
    };
    GameManager::Instance()->OpenPopup<Popup_ConfirmBox>(texts, true, Delegate<bool>(*this, answer));
}

void CloudSaveMessenger::ShowAuthenticationFailedMessage(MenuTurn turn) {
    // Stays set until TrySignInAgain finds that the service has no longer given up, so one series
    // of failures is told once.
    isSignInProblemShown.Set(true);
    LeadToSettings(Localized("Message/CloudSave/SignInProblem"), turn);
}

void CloudSaveMessenger::ShowDeviceConflictMessage(MenuTurn turn) {
    ++shownDeviceConflicts;
    RememberConflict();
    LeadToSettings(Localized("Message/CloudSave/OtherDevice"), turn);
}

void CloudSaveMessenger::ShowConflictMessage(MenuTurn turn) {
    isConflictShown = true;
    RememberConflict();
    LeadToSettings(Localized(cloudSave.HasSwitchedCloudServer()
                                 ? "Message/CloudSave/Switched"
                                 : fmt::format("Message/CloudSaveStatusDesc/{}", NameOf(cloudSave.Status()))),
                   turn);
}

void CloudSaveMessenger::RememberConflict() {
    isConflictEverShown.Set(true);
    lastShownConflict.Set(int(cloudSave.Status()));
}

void CloudSaveMessenger::LeadToSettings(const std::string& message, const MenuTurn& turn) {
    // Both answers lead to the settings, so the value is ignored.
    const auto lead = [turn](bool) {
        turn.End();
        AccountSettings::OpenAccount();
    };
    const Popup_ConfirmBox::ConfirmPopupTexts texts{message, Localized("UI/General/Settings")};
    GameManager::Instance()->OpenPopup<Popup_ConfirmBox>(texts, true, Delegate<bool>(*this, lead));
}
