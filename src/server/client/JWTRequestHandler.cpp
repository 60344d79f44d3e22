/*
 * Sends a request with the stored access key and, if that is refused with 401, tries once more
 * with a better one. RefreshAccessKey asks for a new access key first; only if the server answers
 * that with 403 does SendWithNewCredentials ask for a whole new pair. Both ways lead back to
 * SendWithCredentials. The state of a request travels in an Exchange that is copied into each
 * callback, so requests under way at the same time share nothing here.
 */
#include "server/client/JWTRequestHandler.h"

#include "kit/Log.h"
#include "kit/ValueType.h"

namespace {

struct RefreshAccessKeyRequestBody {
    std::string refresh;

    void Describe(Fields& field) { field("refresh", refresh); }
};

struct RefreshAccessKeyResponseBody {
    struct CredentialsData {
        std::string access;

        void Describe(Fields& field) { field("access", access); }
    };
    CredentialsData credentials;

    void Describe(Fields& field) { field("credentials", credentials); }
};

// The status is 401 in both cases, but IsRefusal() is true only if the server itself turned the
// player down. If it could not be asked, the sender must not take this for a final no.
HttpResponse<> NotProvided(std::string text, bool isRefused) {
    HttpResponse<> response(401, std::move(text));
    response.isFromServer = isRefused;
    return response;
}

// The server's answer to the renewal is not its answer to the request itself.
HttpResponse<> NotRenewed(HttpResponse<> response) {
    response.isFromServer = false;
    return response;
}

}  // namespace

struct JWTRequestHandler::Exchange {
    HttpRequest<> request;
    Delegate<const HttpResponse<>&> onAnswer;
    JWTCredentials credentials = {};
    // Ends the cycle: a second 401 goes to the sender instead of starting another renewal.
    bool isRepeated = false;

    Exchange RepeatedWith(JWTCredentials newCredentials) const {
        return {request, onAnswer, std::move(newCredentials), true};
    }
};

void JWTRequestHandler::Send(const HttpRequest<>& request, Delegate<const HttpResponse<>&> onAnswer) {
    TryGetCredentials({*this, [this, request, onAnswer](const Acquired& acquired) {
                           if (acquired.credentials)
                               SendWithCredentials({request, onAnswer, *acquired.credentials});
                           else
                               onAnswer(NotProvided("JWT Credentials were not provided!", acquired.isRefused));
                       }});
}

void JWTRequestHandler::SendWithCredentials(Exchange exchange) {
    // The exchange is this method's own copy, so the sender's request stays unchanged. On a
    // repeat, the new key takes the place of the refused one.
    exchange.request.headers["Authorization"] = "Bearer " + exchange.credentials.accessKey;
    SendPlain(exchange.request, {*this, [this, exchange](const HttpResponse<>& response) {
                                     if (response.statusCode == 401 && !exchange.isRepeated)
                                         RefreshAccessKey(exchange, response);
                                     else
                                         exchange.onAnswer(response);
                                 }});
}

void JWTRequestHandler::RefreshAccessKey(const Exchange& exchange, const HttpResponse<>& refused) {
    const HttpRequest refresh("player/token/refresh/", "POST",
                              RefreshAccessKeyRequestBody{exchange.credentials.refreshKey});
    SendPlain(refresh, {*this, [this, exchange, refused](const HttpResponse<>& response) {
                            // Here the refresh key itself is refused, so asking again with it
                            // would be useless. Other failures, such as a 503, say nothing about
                            // the key and end the exchange.
                            if (response.statusCode == 403) return SendWithNewCredentials(exchange);
                            if (response.IsShowingFailure()) return exchange.onAnswer(NotRenewed(response));
                            const HttpResponse<RefreshAccessKeyResponseBody> renewed(response);
                            // A success without a usable access key ends with the first 401,
                            // marked as not from the server, so IsRefusal() is false for it.
                            if (!renewed.ParsedBody() || renewed.ParsedBody()->credentials.access.empty())
                                return exchange.onAnswer(NotRenewed(refused));
                            // The answer brings an access key only, so the refresh key is carried
                            // over. Without it the next renewal would have nothing to send.
                            const JWTCredentials credentials{renewed.ParsedBody()->credentials.access,
                                                             exchange.credentials.refreshKey};
                            SaveCredentials(credentials);
                            SendWithCredentials(exchange.RepeatedWith(credentials));
                        }});
}

void JWTRequestHandler::SendWithNewCredentials(const Exchange& exchange) {
    LogWarning("Refresh Request Failed. Needing Totally New Credentials");
    TryGetNewCredentials({*this, [this, exchange](const Acquired& acquired) {
                              if (!acquired.credentials)
                                  return exchange.onAnswer(
                                      NotProvided("New JWT Credentials were not provided!", acquired.isRefused));
                              // Nothing is saved here, because TryGetNewCredentials has to do that
                              // before it calls back.
                              SendWithCredentials(exchange.RepeatedWith(*acquired.credentials));
                          }});
}
