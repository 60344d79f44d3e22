#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "kit/Delegate.h"
#include "liveops/core/BrisquelEventMetaData.h"

using LiveEvents = std::vector<std::unique_ptr<BrisquelEventMetaData>>;

// What a server says about the player's events.
struct EventLifeTimesMetaData {
    LiveEvents joined;  // each with its stage
    LiveEvents availableToJoin;
};

// One of the servers that live events come from. Each call is answered once, perhaps before it returns.
class EventLifeTimeCommunicationPort : public virtual Living {
  public:
    using LifeTimes = std::optional<EventLifeTimesMetaData>;  // none if the server gave no readable answer

    virtual void RequestEventStages(Delegate<LifeTimes> onAnswer) = 0;
    // Answers with all events as they are after joining.
    virtual void JoinEvents(const LiveEvents& events, Delegate<LifeTimes> onAnswer) = 0;

    // Both answer whether the server accepted it. If so, the event is gone for good.
    virtual void InformEventClaimed(const BrisquelEventMetaData& event, Delegate<bool> onDone) = 0;
    virtual void InformEventClosed(const BrisquelEventMetaData& event, Delegate<bool> onDone) = 0;
};
