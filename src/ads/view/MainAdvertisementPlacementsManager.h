#pragma once

#include "ads/AdvertisementPlacementsManager.h"
#include "ads/view/placements/Placements.h"
#include "ads/view/service/MainAdvertisementHandler.h"
#include "economy/Events.h"
#include "foundation/base/Hears.h"
#include "social/RegenerativeValue.h"
#include "ui/Events.h"

// Knows all placements: one set for players who have paid, and one for all others. Without an advert network there are
// none, so that the game never promises an advert that cannot come.
class MainAdvertisementPlacementsManager : public AdvertisementPlacementsManager {
    using This = MainAdvertisementPlacementsManager;

  public:
    MainAdvertisementPlacementsManager();

    MainAdvertisementHandler& GetAdvertisementHandler() { return advertisementHandler; }
    static bool IsAnyAdvertOpen();

  protected:
    Ptr<AdvertisementPlacement> FindPlacement(const Type& type) const override;
    void PlayPlacement(AdvertisementPlacement& place, std::shared_ptr<const Argument> argument, Delegate<> onSuccess,
                       Delegate<> onFailure) override;

  private:
    // Shared with a running advert, which still needs its placement if a new configuration replaces them all.
    using Placements = std::shared_ptr<const std::vector<std::unique_ptr<BrisquelAdvertisementPlacement>>>;

    void Load();
    const Placements& Current() const;
    template <class Action>
    void ForEachPlacement(Action action) const;
    void OnLevelBegun();
    void OnLevelEnded(const LevelEndedEvent& ended);
    void OnLifeConsumed(const LifeConsumedEvent& consumed);
    void OnTicketsConsumed(const TicketsConsumedEvent& consumed);
    void OnMapEntered(const MapEnteredEvent& entered);

    MainAdvertisementHandler advertisementHandler;
    Placements payingUserPlacements;
    Placements nonPayingUserPlacements;
    Hears<ServerConfigEvent> serverConfigUpdated{*this, &This::Load};
    Hears<LevelStartResourceConsumingEvent> levelBegun{*this, &This::OnLevelBegun};
    Hears<LevelEndedEvent> levelEnded{*this, &This::OnLevelEnded};
    Hears<LifeConsumedEvent> lifeConsumed{*this, &This::OnLifeConsumed};
    Hears<TicketsConsumedEvent> ticketsConsumed{*this, &This::OnTicketsConsumed};
    Hears<MapEnteredEvent> mapEntered{*this, &This::OnMapEntered};
};
