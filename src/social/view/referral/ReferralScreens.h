#pragma once

#include "foundation/base/Provided.h"
#include "social/view/referral/Popup_ShareMenu.h"
#include "social/view/referral/ReferralMenu.h"

// The screens on which the player invites friends.
struct ReferralScreens {
    Provided<ReferralShareMenu> shareMenu;
    Provided<ReferralMenu> menu;
};
