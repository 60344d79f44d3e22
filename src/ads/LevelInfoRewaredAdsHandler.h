#pragma once

#include "foundation/base/ServiceLocator.h"
#include "kit/Delegate.h"

// May offer an advert for a booster before a level.
class LevelInfoRewaredAdsHandler : public virtual Service {
  public:
    // Calls `onComplete` in any case; then the level starts.
    virtual void TryPlayRewardedAds(Delegate<> onComplete) = 0;
};
