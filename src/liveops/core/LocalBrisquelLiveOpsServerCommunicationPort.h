#pragma once

#include <string>

#include "kit/JsonForward.h"
#include "liveops/core/EventLifeTimeCommunicationPort.h"

// Takes the place of a server where there is none. Its events come round with the calendar. Each is a file in
// assets/liveops/local, which says how often, and what a server would say of it:
//
//     {"comesRound": "Weekly", "turn": [1, 4], "firstDay": 3, "fromStart": {"leaderboardEndTime": 604800},
//      "metaData": {"clientEventType": "…", "eventRootType": "…", …}}
//
// Such an event begins on the Wednesday of the first of each four weeks, so that not all begin on one day; without
// "firstDay" on the Monday, and without "turn" each week. "fromStart" are times of its own, in seconds from its
// beginning.
//
// One that the player has joined is finished for as long as the next one runs, and closed from then on.
class LocalBrisquelLiveOpsServerCommunicationPort : public EventLifeTimeCommunicationPort {
  public:
    void RequestEventStages(Delegate<LifeTimes> onAnswer) override { onAnswer(CreateEventLifeTimesMetaData()); }
    void JoinEvents(const LiveEvents& events, Delegate<LifeTimes> onAnswer) override;
    void InformEventClaimed(const BrisquelEventMetaData& event, Delegate<bool> onDone) override;
    void InformEventClosed(const BrisquelEventMetaData& event, Delegate<bool> onDone) override;

  private:
    EventLifeTimesMetaData CreateEventLifeTimesMetaData() const;
};
