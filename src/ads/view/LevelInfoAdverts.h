#pragma once

#include "ads/LevelInfoRewaredAdsHandler.h"

class Popup_AdsConfirmBox;

// Offers an advert before some levels, and gives a booster or a power-up for it.
class LevelInfoAdverts : public LevelInfoRewaredAdsHandler {
  public:
    void TryPlayRewardedAds(Delegate<> onComplete) override;
};
