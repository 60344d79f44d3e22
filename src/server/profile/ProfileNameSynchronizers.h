#pragma once

#include <string>

#include "board/engine/Events.h"
#include "foundation/base/Hears.h"
#include "foundation/base/PersistentTypes.h"
#include "server/client/BrisquelJWTRequestHandler.h"
#include "social/NeighborhoodChallengeManager.h"

// The player's name has been stored.
struct OnUserProfileNameChanged : GameEvent {};

// These tell the player's name to a server. They repeat it whenever the main menu opens, until the server has confirmed
// it.

// Tells the token API, from which clans and leaderboards get the name.
class ServerUserProfileNameSynchronizer : public virtual Living {
  public:
    explicit ServerUserProfileNameSynchronizer(const PersistentString& name) : name(name) {}

    // Succeeds at once if the server already knows the name.
    void TryToUpdateServerFromLocal(Delegate<> onSuccess, Delegate<const BrisquelJWTFailureResponse&> onFail);

    // True while the server may have another name, perhaps because a game was restored.
    static inline const PersistentBool shouldTryToUpdateServerFromLocal{
        "USER_PROFILE_NAME_SERVER_SYNCHRONIZER_SHOULD_TRY_TO_UPDATE_SERVER"};

  private:
    void OnNameChanged();
    void Try() { TryToUpdateServerFromLocal({}, {}); }

    const PersistentString& name;
    Hears<OnUserProfileNameChanged> changed{*this, &ServerUserProfileNameSynchronizer::OnNameChanged};
    Hears<MainMenuOpenEvent> menuOpened{*this, &ServerUserProfileNameSynchronizer::Try};
};

// Tells the game server, whose neighbourhood challenge shows the name.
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
