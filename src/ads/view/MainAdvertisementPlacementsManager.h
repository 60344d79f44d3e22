#pragma once

#include "ads/AdvertisementPlacementsManager.h"
#include "ads/view/placements/Placements.h"
#include "ads/view/service/MainAdvertisementHandler.h"

// Knows all places that offer adverts: those for players who have paid, and those for all others. While there is no
// network to ask, none of them is there, so that nothing is promised that cannot come.
class MainAdvertisementPlacementsManager : public AdvertisementPlacementsManager, public EventListener {
  public:
    MainAdvertisementPlacementsManager();

    MainAdvertisementHandler& GetAdvertisementHandler() { return advertisementHandler; }
    static bool IsAnyAdvertOpen();

    void OnEvent(const GameEvent& event, Ptr<Living> sender) override;

  protected:
    Ptr<AdvertisementPlacement> FindPlacement(const Type& type) const override;
    void PlayPlacement(AdvertisementPlacement& place, std::shared_ptr<const Argument> argument, Delegate<> onSuccess,
                       Delegate<> onFailure) override;

  private:
    // Shared with the advert that runs for one of them: a new configuration replaces them all.
    using Placements = std::shared_ptr<const std::vector<std::unique_ptr<BrisquelAdvertisementPlacement>>>;

    void Load();
    const Placements& Current() const;

    MainAdvertisementHandler advertisementHandler;
    Placements payingUserPlacements;
    Placements nonPayingUserPlacements;
    Hears<ServerConfigEvent> serverConfigUpdated{*this, &MainAdvertisementPlacementsManager::Load};
};
