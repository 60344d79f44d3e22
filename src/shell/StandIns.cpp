#include "shell/StandIns.h"

#include "foundation/base/Provided.h"
#include "social/NeighborhoodChallengeManagerStandIn.h"
#include "social/ReferralCenterStandIn.h"

struct StandIns::Services {
    Provided<ReferralCenterStandIn> referralCenter;
    Provided<NeighborhoodChallengeManagerStandIn> neighborhoodChallenge;
};

StandIns::StandIns() : services(std::make_unique<Services>()) {}

StandIns::~StandIns() = default;
