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
        std::string_view keys;              // what its stored values begin with
        float patienceWithLateServers = 0;  // seconds until it asks again for a stage that should be over; 0: never
    };
    EventLifeTimeManager(EventLifeTimeCommunicationPort& server, BrisquelLiveOpsManager& liveOps,
                         FetchableEventAssetManager& assets, const Settings& settings);

    // Told once all events of the answer, or those known from before, are where they can begin. Nobody waits long for a
    // server: what it says later counts all the same.
    void Initialize(Delegate<> onCompleted);

  private:
    void Join(EventLifeTimesMetaData lifeTimes, Delegate<LiveEvents, TimeSpan> onJoined);  // with the patience
    void Remember(LiveEvents& joined);
    void SetupEvents(LiveEvents joined, Delegate<> onCompleted, TimeSpan patience);
    void Follow(std::unique_ptr<BrisquelEventMetaData> event);
    void RescheduleUpdates(const LiveEvents& joined, TimeSpan patience);
    void Update() { Initialize({}); }
    void CatchUp();
    void TellItIsOver(const BrisquelEventMetaData& event, Delegate<bool> onDone);

    EventLifeTimeCommunicationPort& server;
    BrisquelLiveOpsManager& liveOps;
    FetchableEventAssetManager& assets;
    const KeepstoreBasedEventLifeTimePersistentDataPort store;
    const float patienceWithLateServers;
    int asked = 0, answered = 0;        // the number of the latest question, and of the latest that was answered
    std::set<std::string> followed;     // the ids of events that are set up
    std::optional<DateTime> nextStage;  // when one of them should begin or end, or news may have come
    Hears<MainMenuInFrontEvent> mainMenuInFront{*this, &EventLifeTimeManager::CatchUp};
    Hears<GameResumedEvent> resumed{*this, &EventLifeTimeManager::CatchUp};  // perhaps in an event's lobby
};
