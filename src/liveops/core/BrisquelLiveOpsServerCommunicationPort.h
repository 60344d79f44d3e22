#pragma once

#include <string>

#include "liveops/core/EventLifeTimeCommunicationPort.h"
#include "server/client/ServerConnection.h"

// The server of the older live events.
class BrisquelLiveOpsServerCommunicationPort : public EventLifeTimeCommunicationPort {
  public:
    explicit BrisquelLiveOpsServerCommunicationPort(std::string baseUrl) : baseUrl(std::move(baseUrl)) {}

    void RequestEventStages(Delegate<LifeTimes> onAnswer) override;
    void JoinEvents(const LiveEvents& events, Delegate<LifeTimes> onAnswer) override;
    void InformEventClaimed(const BrisquelEventMetaData& event, Delegate<bool> onDone) override;
    void InformEventClosed(const BrisquelEventMetaData& event, Delegate<bool> onDone) override;

  private:
    void Send(HTTPRequestType type, const std::string& operation, std::string body,
              Delegate<const std::string&> onDone);
    void AskForLifeTimes(HTTPRequestType type, const std::string& operation, std::string body,
                         Delegate<LifeTimes> onAnswer);
    void SendClosing(const std::string& operation, const BrisquelEventMetaData& event, Delegate<bool> onDone);

    const std::string baseUrl;  // ends with a slash
};
