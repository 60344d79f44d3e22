#pragma once

#include <optional>
#include <string>

#include "server/client/HttpRequestHandler.h"

struct JWTCredentials {
    std::string accessKey;
    std::string refreshKey;
};

// Sends requests with the player's credentials. An access key that has expired is renewed once for each request; when
// the server does not renew it, new credentials are asked for. Whoever sent the request notices nothing of either.
class JWTRequestHandler : public HttpRequestHandler {
  public:
    using HttpRequestHandler::HttpRequestHandler;

    void Send(const HttpRequest<>& request, Delegate<const HttpResponse<>&> onAnswer) override;

  protected:
    // What came of asking for credentials: there may be none, because the server refused the player or because it could
    // not be asked.
    struct Acquired {
        std::optional<JWTCredentials> credentials;
        bool isRefused = false;
    };
    // Those that are to be used now, and totally new ones, which are saved before anybody hears of them.
    virtual void TryGetCredentials(Delegate<const Acquired&> onDone) = 0;
    virtual void TryGetNewCredentials(Delegate<const Acquired&> onDone) = 0;
    virtual void SaveCredentials(const JWTCredentials& credentials) = 0;

    // As it stands, without credentials.
    void SendPlain(const HttpRequest<>& request, Delegate<const HttpResponse<>&> onAnswer) {
        HttpRequestHandler::Send(request, std::move(onAnswer));
    }

  private:
    struct Exchange;
    void SendWithCredentials(Exchange exchange);
    void RefreshAccessKey(const Exchange& exchange, const HttpResponse<>& refused);
    void Replace(const Exchange& exchange);
};
