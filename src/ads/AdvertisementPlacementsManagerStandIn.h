#pragma once

#include "ads/AdvertisementPlacementsManager.h"

// No placement is available.
class AdvertisementPlacementsManagerStandIn : public AdvertisementPlacementsManager {
  protected:
    Ptr<AdvertisementPlacement> FindPlacement(const Type& type) const override { return nullptr; }
    void PlayPlacement(AdvertisementPlacement& placement, const Argument& argument, Delegate<> onSuccess,
                       Delegate<> onFailure) override {
        onFailure();
    }
};
