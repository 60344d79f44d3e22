/*
 * Sends the game's server requests over HTTP, with a time limit for each, and tells lost answers
 * from refusals.
 */
#pragma once

#include "server/client/ServerConnection.h"

class VornhalWebRequestServerConnection : public ServerConnection {
  public:
    void SetDefaultTimeOut(float seconds) { defaultTimeout = seconds; }

    void Request(const HTTPRequest& request, Delegate<const std::string&> onSuccess,
                 Delegate<const std::string&> onFailure) override;
    bool IsTimeOut(std::string_view failure) const override;

  private:
    /* In seconds; used if the request names no timeout. */
    float defaultTimeout = 5;
};
