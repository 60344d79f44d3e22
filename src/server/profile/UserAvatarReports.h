#pragma once

#include "analytics/AnalyticsDataBase.h"
#include "board/engine/Events.h"
#include "foundation/base/Hears.h"
#include "foundation/base/PersistentTypes.h"
#include "server/client/BrisquelJWTRequestHandler.h"
#include "server/profile/UserAvatarsManager.h"

// Tells the server which avatar the player shows, until the server has confirmed the latest one.
class ServerUserAvatarSynchronizer : public virtual Living {
  public:
    explicit ServerUserAvatarSynchronizer(const UserAvatarsManager& avatars) : avatars(avatars) {}

    void TryToUpdateServerFromLocal();

    // True while the server has another avatar, perhaps because a game was restored.
    static inline const PersistentBool shouldTryToUpdateServerFromLocal{
        "USER_AVATAR_SERVER_SYNCHRONIZER_SHOULD_TRY_TO_UPDATE_SERVER"};

  private:
    void OnApplied();

    const UserAvatarsManager& avatars;
    Hears<OnUserAvatarApplied> applied{*this, &ServerUserAvatarSynchronizer::OnApplied};
    Hears<MainMenuOpenEvent> menuOpened{*this, &ServerUserAvatarSynchronizer::TryToUpdateServerFromLocal};
};

struct AnalyticsData_UserAvatar : AnalyticsDataBase {
    AnalyticsData_UserAvatar(std::string state, std::string avatarId)
        : State(std::move(state)), AvatarId(std::move(avatarId)) {}
    const std::string State;
    const std::string AvatarId;
};

// Reports to analytics how the state of each avatar has changed since the last report.
class UserAvatarsAnalyticsController : public virtual Living {
  public:
    explicit UserAvatarsAnalyticsController(const UserAvatarsManager& avatars) : avatars(avatars) {}

  private:
    void Report();

    const UserAvatarsManager& avatars;
    Hears<MainMenuOpenEvent> menuOpened{*this, &UserAvatarsAnalyticsController::Report};
};
