#pragma once

#include <optional>
#include <string>

#include "server/client/HttpRequestHandler.h"

struct JWTCredentials {
    std::string accessKey;
    std::string refreshKey;
};

// Sends requests with the player's credentials. An expired access key is renewed, once for each request. If the server
// does not renew it, the handler gets new credentials. The sender of the request notices neither.
class JWTRequestHandler : public HttpRequestHandler {
  public:
    using HttpRequestHandler::HttpRequestHandler;

    void Send(const HttpRequest<>& request, Delegate<const HttpResponse<>&> onAnswer) override;

  protected:
    // The result of asking for credentials. There are none if the server refused the player or could not be asked.
    struct Acquired {
        std::optional<JWTCredentials> credentials;
        bool isRefused = false;
    };
    // The first gets the credentials to use now. The second gets completely new ones, and saves them before it calls
    // back.
    virtual void TryGetCredentials(Delegate<const Acquired&> onDone) = 0;
    virtual void TryGetNewCredentials(Delegate<const Acquired&> onDone) = 0;
    virtual void SaveCredentials(const JWTCredentials& credentials) = 0;

    // Sends the request as it is, without credentials.
    void SendPlain(const HttpRequest<>& request, Delegate<const HttpResponse<>&> onAnswer) {
        HttpRequestHandler::Send(request, std::move(onAnswer));
    }

  private:
    struct Exchange;
    void SendWithCredentials(Exchange exchange);
    void RefreshAccessKey(const Exchange& exchange, const HttpResponse<>& refused);
    void SendWithNewCredentials(const Exchange& exchange);
};
