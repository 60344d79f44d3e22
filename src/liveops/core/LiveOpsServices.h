#pragma once

#include <memory>
#include <optional>

#include "foundation/base/Provided.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/core/EventLifeTimeManager.h"
#include "liveops/core/FetchableEventAssetManager.h"

// The player's live events, from the servers of both kinds or, where there are none, from the calendar.
class LiveOpsServices : public virtual Living {
  public:
    LiveOpsServices();

    // Told once the events are where they can begin, whether servers have answered or not.
    void Initialize(Delegate<> onCompleted);

  private:
    Provided<BrisquelLiveOpsManager> manager;
    FetchableEventAssetManager assets;
    std::unique_ptr<EventLifeTimeCommunicationPort> olderServer;
    EventLifeTimeManager olderEvents;
    std::unique_ptr<EventLifeTimeCommunicationPort> newerServer;
    EventLifeTimeManager newerEvents;
};

// They play for as long as the game scene has its services.
struct LiveOpsInGame {
    LiveOpsInGame() { ServiceLocator::Find<BrisquelLiveOpsManager>().Settle(); }
    ~LiveOpsInGame() { ServiceLocator::Find<BrisquelLiveOpsManager>().Pause(); }
};
