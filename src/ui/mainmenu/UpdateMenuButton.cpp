#include "ui/mainmenu/UpdateMenuButton.h"

#include <fmt/format.h>

#include "foundation/base/PersistentTypes.h"
#include "foundation/base/StoreFunctionalityManager.h"
#include "foundation/platform/DeviceService.h"
#include "kit/ValueType.h"
#include "server/client/ServerConfigRequest.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_Generic.h"

const Named<UpdateMenuButton, MainMenuButton> named("UpdateMenuButton");

void UpdateCheck::Ask(Delegate<const std::string&> onStatus) {
    ServerConfigRequest& server = ServiceLocator::Find<ServerConfigRequest>();
    if (hasTold) return server.UpdateServerTime({});
    const auto tell = [this, onStatus](const std::string& status) {
        hasTold = hasTold || onStatus;  // the listener may be gone with its menu
        onStatus(status);
    };
    server.CheckForUpdate({*this, tell});
}

void UpdateMenuButton::Create(Node& column) {
    MainMenuButton::Create(column);
    button->SetActive(false);
    ServiceLocator::Find<UpdateCheck>().Ask({*this, &UpdateMenuButton::OnStatus});
}

void UpdateMenuButton::OnStatus(const std::string& updateState) {
    if (updateState == "FORCE_UPDATE") return ShowMessage(true);
    if (updateState != "UPDATE") return;
    button->SetActive(true);
    const PersistentBool isTold(fmt::format("UpdateMessage_{}", ServiceLocator::Find<Device>().VersionCode()));
    if (isTold.Get()) return;
    isTold.Set(true);
    ShowMessage(false);
}

void UpdateMenuButton::ShowMessage(bool isForced) {
    StoreFunctionalityManager& store = ServiceLocator::Find<StoreFunctionalityManager>();
    GameManager::Instance()->OpenPopup<Popup_Generic>(
        Localized("Message/NewVersionAvailable"), Localized("UI/General/Update"),
        Delegate<>(store, &StoreFunctionalityManager::RequestVisitPage), !isForced);
}

void UpdateMenuButton::Describe(Fields& field) {
    MainMenuButton::Describe(field);
    field.Call("OnClick", &UpdateMenuButton::OnClick);
}
