#include "server/profile/UserProfileNameManager.h"

#include "kit/Text.h"
#include "server/profile/Popup_UserProfileNameRegistration.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"

void UserProfileNameManager::SetCurrentUserProfileName(const std::string& name) {
    currentUserProfileName.Set(name);
    Events().Propagate(OnUserProfileNameChanged(), this);
}

void UserProfileNameManager::AskForUserProfileName(Delegate<> onSubmit, Delegate<> onCanceled) {
    GameManager::Instance()->OpenPopup<Popup_UserProfileNameRegistration>(
        IsProfileNameEverSet(), CurrentUserProfileName(), std::move(onSubmit), std::move(onCanceled));
}

std::string ShownName(const std::string& name) {
    return Trimmed(name).empty() ? Localized("UI/Friends/FriendNoName") : name;
}
