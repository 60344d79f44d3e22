#pragma once

#include "economy/Reward.h"

struct ChallengeLevelConfig;

// What there is to win in a level that is played as a challenge, in the order in which it is shown.
RewardList ChallengeRewardsOf(const ChallengeLevelConfig& challenge);
