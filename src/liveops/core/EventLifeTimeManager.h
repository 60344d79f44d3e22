#pragma once

#include <optional>
#include <set>
#include <string>

#include "foundation/base/Events.h"
#include "foundation/base/Hears.h"
#include "foundation/base/SequentialSortedTaskChain.h"
#include "liveops/core/EventLifeTimeCommunicationPort.h"
#include "liveops/core/KeepstoreBasedEventLifeTimePersistentDataPort.h"

class BrisquelLiveOpsManager;
class FetchableEventAssetManager;

// Keeps the player's live events in step with one of the servers: joins what he may join, remembers the answer for when
// the server cannot be asked, and asks again when an event should begin or end.
class EventLifeTimeManager : public virtual Living {
  public:
    struct Settings {
        std::string_view keys;          // the keys of its stored values begin with this
        float lateStageRetryDelay = 0;  // in seconds, until it asks again about a stage that should be over; 0: never
    };
    EventLifeTimeManager(EventLifeTimeCommunicationPort& server, BrisquelLiveOpsManager& liveOps,
                         FetchableEventAssetManager& assets, const Settings& settings);

    // Calls back once all events are ready to begin: those of the server's answer, or the stored ones if the server
    // takes too long. A late answer is still used when it comes.
    void Initialize(Delegate<> onCompleted);

  private:
    // Calls back with the joined events, and how long to wait before the server is asked again about a late stage. If
    // joining has failed, a second call may follow some seconds later.
    void Join(EventLifeTimesMetaData lifeTimes, Delegate<LiveEvents, TimeSpan> onJoined);
    void Remember(LiveEvents& joined);
    void SetupEvents(LiveEvents joined, Delegate<> onCompleted, TimeSpan retryDelay);
    void Follow(std::unique_ptr<BrisquelEventMetaData> event);
    void RescheduleUpdates(const LiveEvents& joined, TimeSpan retryDelay);
    void Update() { Initialize({}); }
    void CatchUp();
    void ClaimOrClose(const BrisquelEventMetaData& event, Delegate<bool> onDone);

    EventLifeTimeCommunicationPort& server;
    BrisquelLiveOpsManager& liveOps;
    FetchableEventAssetManager& assets;
    const KeepstoreBasedEventLifeTimePersistentDataPort store;
    const float lateStageRetryDelay;
    int lastRequest = 0;                  // requests are numbered from 1 on
    int lastAnswered = 0;                 // the latest request that was answered
    std::set<std::string> followed;       // the ids of events that are set up
    std::optional<DateTime> nextRequest;  // when a menu should ask the server again
    Hears<MainMenuInFrontEvent> mainMenuInFront{*this, &EventLifeTimeManager::CatchUp};
    Hears<GameResumedEvent> resumed{*this, &EventLifeTimeManager::CatchUp};  // a lobby may be open instead of a menu
};
