#pragma once

#include <string>

#include "kit/JsonForward.h"
#include "liveops/core/EventLifeTimeCommunicationPort.h"

// Takes the place of a server where there is none. Its events come round with the calendar. Each event is a file in
// assets/liveops/local, which says how often it comes, and what a server would say about it:
//
//     {"comesRound": "Weekly", "turn": [1, 4], "firstDay": 3, "fromStart": {"leaderboardEndTime": 604800},
//      "metaData": {"clientEventType": "…", "eventRootType": "…", …}}
//
// This event comes in the first of every four weeks and begins on the Wednesday, so that not all events begin on the
// same day. Without "firstDay" it would begin on the Monday, and without "turn" it would come every week. "fromStart"
// holds further times, in seconds from the beginning of the event.
//
// An event that the player has joined is finished for as long as the next one runs, and closed from then on.
class LocalBrisquelLiveOpsServerCommunicationPort : public EventLifeTimeCommunicationPort {
  public:
    void RequestEventStages(Delegate<LifeTimes> onAnswer) override { onAnswer(CreateEventLifeTimesMetaData()); }
    void JoinEvents(const LiveEvents& events, Delegate<LifeTimes> onAnswer) override;
    void InformEventClaimed(const BrisquelEventMetaData& event, Delegate<bool> onDone) override;
    void InformEventClosed(const BrisquelEventMetaData& event, Delegate<bool> onDone) override;

  private:
    EventLifeTimesMetaData CreateEventLifeTimesMetaData() const;
};
