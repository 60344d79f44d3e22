#pragma once

#include "ads/view/LevelInfoAdverts.h"
#include "ads/view/MainAdvertisementPlacementsManager.h"
#include "foundation/base/Provided.h"
#include "runtime/scene/Node.h"
#include "ui/Events.h"

// The adverts that features offer, and those that come by themselves.
class AdvertServices : public Living {
  public:
    AdvertServices();

  private:
    void CreateButton(Node& column);
    void PlayOnTheWayToTheMap();

    Provided<MainAdvertisementPlacementsManager> placements;
    Provided<LevelInfoAdverts> levelInfo;
    Hears<MapEnteredEvent> mapEntered{*this, &AdvertServices::PlayOnTheWayToTheMap};
};
