/*
 * Builds the referral center from its authored settings and ties the server controller to it.
 */
#pragma once

#include "foundation/base/Authored.h"
#include "foundation/base/Provided.h"
#include "social/client/ReferralCenterServerController.h"

// Inviting friends, and what that brings.
struct ReferralServices {
    explicit ReferralServices(Question<bool> isInCampaign)
        : center(Authored<ReferralCenterSettings>(), std::move(isInCampaign)) {}

    Provided<ReferralCenter> center;
    // Must stay declared after center, as members are initialized in that order.
    Provided<ReferralCenterServerController> server{*center};
};
