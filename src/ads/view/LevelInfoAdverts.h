#pragma once

#include "ads/LevelInfoRewaredAdsHandler.h"

class Popup_AdsConfirmBox;

// Now and then the player may watch an advert before a level, and gets a booster or a power-up for it.
class LevelInfoAdverts : public LevelInfoRewaredAdsHandler {
  public:
    void TryPlayRewardedAds(Delegate<> onComplete) override;
};
