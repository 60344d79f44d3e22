#include "shell/StandIns.h"

#include "ads/AdvertisementPlacementsManagerStandIn.h"
#include "ads/LevelInfoRewaredAdsHandlerStandIn.h"
#include "foundation/base/Provided.h"

struct StandIns::Services {
    Provided<AdvertisementPlacementsManagerStandIn> adverts;
    Provided<LevelInfoRewaredAdsHandlerStandIn> levelInfoAdverts;
};

StandIns::StandIns() : services(std::make_unique<Services>()) {}

StandIns::~StandIns() = default;
