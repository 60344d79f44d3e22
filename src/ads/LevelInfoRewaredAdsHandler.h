#pragma once

#include "foundation/base/ServiceLocator.h"
#include "kit/Delegate.h"

// May offer an advert for a booster before a level.
class LevelInfoRewaredAdsHandler : public virtual Service {
  public:
    virtual void TryPlayRewardedAds(Delegate<> onComplete) = 0;  // always called; then the level starts
};
