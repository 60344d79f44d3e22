#pragma once

#include "foundation/base/Provided.h"
#include "server/profile/UserAvatarReports.h"
#include "server/profile/UserProfileNameManager.h"

// How the player appears to others.
struct UserManagementServices {
    Provided<UserProfileNameManager> names;
    Provided<UserAvatarsManager> avatars;
    ServerUserAvatarSynchronizer avatarSynchronizer{*avatars};
    UserAvatarsAnalyticsController avatarAnalytics{*avatars};
};
