#pragma once

#include <string>

#include "board/engine/Events.h"
#include "foundation/base/Hears.h"
#include "foundation/base/PersistentTypes.h"
#include "server/client/BrisquelJWTRequestHandler.h"
#include "social/NeighborhoodChallengeManager.h"

// The player's name has been stored.
struct OnUserProfileNameChanged : GameEvent {};

// Tell the player's name to a server. What a server has not confirmed is told again whenever the main menu opens.

// To the token API, from which clan and boards have it.
class ServerUserProfileNameSynchronizer : public virtual Living {
  public:
    explicit ServerUserProfileNameSynchronizer(const PersistentString& name) : name(name) {}

    // Succeeds at once when the server knows the name.
    void TryToUpdateServerFromLocal(Delegate<> onSuccess, Delegate<const BrisquelJWTFailureResponse&> onFail);

    // True while the server may know another one, perhaps because a game was restored.
    static inline const PersistentBool shouldTryToUpdateServerFromLocal{
        "USER_PROFILE_NAME_SERVER_SYNCHRONIZER_SHOULD_TRY_TO_UPDATE_SERVER"};

  private:
    void OnNameChanged();
    void Try() { TryToUpdateServerFromLocal({}, {}); }

    const PersistentString& name;
    Hears<OnUserProfileNameChanged> changed{*this, &ServerUserProfileNameSynchronizer::OnNameChanged};
    Hears<MainMenuOpenEvent> menuOpened{*this, &ServerUserProfileNameSynchronizer::Try};
};

// To the game server, whose neighbourhood challenge shows it.
class JavaQuillmarkServerUserProfileNameSynchronizer : public virtual Living {
  public:
    explicit JavaQuillmarkServerUserProfileNameSynchronizer(const PersistentString& name);

    static inline const PersistentBool shouldTryToUpdateServerFromLocal{
        "USER_PROFILE_NAME_SERVER_SYNCHRONIZER_SHOULD_TRY_TO_UPDATE_JAVA_QUILLMARK_SERVER"};

  private:
    void OnNameChanged();
    void Try();

    const PersistentString& name;
    std::string serverURL;
    Hears<OnUserProfileNameChanged> changed{*this, &JavaQuillmarkServerUserProfileNameSynchronizer::OnNameChanged};
    Hears<MainMenuOpenEvent> menuOpened{*this, &JavaQuillmarkServerUserProfileNameSynchronizer::Try};
    Hears<NeighborhoodChallengeLobbyOpenedEvent> lobbyOpened{*this,
                                                             &JavaQuillmarkServerUserProfileNameSynchronizer::Try};
};
