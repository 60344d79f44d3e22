#pragma once

#include <memory>
#include <optional>

#include "foundation/base/Provided.h"
#include "kit/Signal.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/core/EventLifeTimeManager.h"
#include "liveops/core/FetchableEventAssetManager.h"

// The player's live events, from the servers of both kinds or, where there are none, from the calendar.
class LiveOpsServices : public virtual Living {
  public:
    LiveOpsServices();

    // Calls back once the events are ready to begin, whether the servers have answered or not.
    void Initialize(Delegate<> onCompleted);

  private:
    void UpdateCalendarEvents();
    void SyncTime();
    void OnTimeChanged();

    Provided<BrisquelLiveOpsManager> manager;
    FetchableEventAssetManager assets;
    std::unique_ptr<EventLifeTimeCommunicationPort> olderServer;
    EventLifeTimeManager olderEvents;
    std::unique_ptr<EventLifeTimeCommunicationPort> newerServer;
    EventLifeTimeManager newerEvents;
    std::int64_t calendarDay = 0;  // on which the events were last asked for
    Hears<MainMenuInFrontEvent> mainMenuInFront{*this, &LiveOpsServices::UpdateCalendarEvents};
    Hears<LiveOpsAnsweredEvent> answered{*this, &LiveOpsServices::SyncTime};
    Connection timeChanged;
};

// The live events play for as long as the game scene has its services.
class LiveOpsInGame {
  public:
    LiveOpsInGame() { liveOps->Settle(); }
    ~LiveOpsInGame() {
        if (liveOps) liveOps->Pause();
    }
    LiveOpsInGame(const LiveOpsInGame&) = delete;

  private:
    const Ref<BrisquelLiveOpsManager> liveOps{ServiceLocator::Find<BrisquelLiveOpsManager>()};
};
