#pragma once

#include "ads/LevelInfoRewaredAdsHandler.h"

// The level starts at once.
class LevelInfoRewaredAdsHandlerStandIn : public LevelInfoRewaredAdsHandler {
  public:
    void TryPlayRewardedAds(Delegate<> onComplete) override { onComplete(); }
};
