/*
 * Builds the referral center from its authored settings and starts a first refresh, whose outcome
 * nobody here awaits.
 */
#include "social/view/referral/ReferralServices.h"

#include "ui/transitions/GameTransitionManager.h"

ReferralServices::ReferralServices()
    : center(Authored<ReferralCenterSettings>(),
             Question<bool>(ServiceLocator::Find<GameTransitionManager>(), &GameTransitionManager::IsInCampaign)) {
    server->Refresh({}, {});
}
