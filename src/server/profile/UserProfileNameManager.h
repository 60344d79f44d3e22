#pragma once

#include "server/profile/ProfileNameSynchronizers.h"

// The name under which other players see this one.
class UserProfileNameManager : public virtual Service {
  public:
    std::string CurrentUserProfileName() const { return currentUserProfileName.Get(); }  // empty before the first one
    void SetCurrentUserProfileName(const std::string& name);
    bool IsProfileNameEverSet() const { return !CurrentUserProfileName().empty(); }

    // Lets the player choose a name; the first is free. Calls one of the two delegates once the popup has closed.
    void AskForUserProfileName(Delegate<> onSubmit, Delegate<> onCanceled);

    ServerUserProfileNameSynchronizer& ServerSynchronizer() { return serverSynchronizer; }

  private:
    const PersistentString currentUserProfileName{"CachedUserName"};
    ServerUserProfileNameSynchronizer serverSynchronizer{currentUserProfileName};
    JavaQuillmarkServerUserProfileNameSynchronizer javaServerSynchronizer{currentUserProfileName};
};
inline UserProfileNameManager& Names() { return ServiceLocator::Find<UserProfileNameManager>(); }

// How lists show a player's name. Many players have not chosen one.
std::string ShownName(const std::string& name);
