#pragma once

#include "foundation/base/Provided.h"
#include "social/NeighborhoodChallengeManager.h"
#include "social/view/NeighborhoodChallengeActivationPolicy.h"

// The competition of the neighbours. Levels, maps and the player are there before.
struct NeighborhoodChallengeServices {
    NeighborhoodChallengeServices();

    Provided<NeighborhoodChallengeManager> manager;
    NeighborhoodChallengeActivationPolicy activation{*manager};
};
