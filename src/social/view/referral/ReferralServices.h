/*
 * Holds the referral services together, so that they are created and destroyed as one.
 */
#pragma once

#include "foundation/base/Provided.h"
#include "social/client/ReferralCenterServerController.h"
#include "social/view/referral/Popup_ShareMenu.h"
#include "social/view/referral/ReferralMenu.h"

// Inviting friends, and what that brings.
struct ReferralServices {
    ReferralServices();

    // Must stay declared before `server`, which is constructed from it.
    Provided<ReferralCenter> center;
    Provided<ReferralCenterServerController> server{*center};
    Provided<ReferralShareMenu> shareMenu;
    Provided<ReferralMenu> menu;
};
