#pragma once

#include <string>

#include "liveops/core/EventLifeTimeCommunicationPort.h"

template <class TBody>
class HttpRequest;

// The server of the newer live events. It accepts claims only for events that have ended, and has no request for
// closing an event, so that is sent as a claim, too.
class BrisquelLiveOpsServerCommunicationPortV2 : public EventLifeTimeCommunicationPort {
  public:
    // Every path on this server ends with the version of the game.
    static std::string PathOf(std::string_view operation);

    void RequestEventStages(Delegate<LifeTimes> onAnswer) override;
    void JoinEvents(const LiveEvents& events, Delegate<LifeTimes> onAnswer) override;
    void InformEventClaimed(const BrisquelEventMetaData& event, Delegate<bool> onDone) override;
    void InformEventClosed(const BrisquelEventMetaData& event, Delegate<bool> onDone) override;

  private:
    void AskForLifeTimes(const HttpRequest<void>& request, Delegate<LifeTimes> onAnswer);
};
