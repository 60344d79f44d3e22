#pragma once

#include <string>
#include <utility>
#include <vector>

#include "kit/Ref.h"
#include "server/client/AnswerScript.h"
#include "server/client/JWTRequestHandler.h"

// A request to the token API, which carries the player's credentials. Its path has no leading "/".
//
//     BrisquelJWTRequest<>("event/")
//     BrisquelJWTRequest("player/update/", "POST", ProfileName{name})
template <class TBody = void>
class BrisquelJWTRequest : public HttpRequest<TBody> {
  public:
    using HttpRequest<TBody>::HttpRequest;
};
template <class TBody>
BrisquelJWTRequest(std::string, std::string, const TBody&) -> BrisquelJWTRequest<TBody>;

// A failure with a text that players may read.
class BrisquelJWTFailureResponse : public HttpResponse<> {
  public:
    explicit BrisquelJWTFailureResponse(HttpResponse<> response);
    BrisquelJWTFailureResponse(int statusCode, std::string rawBody)
        : BrisquelJWTFailureResponse(HttpResponse<>(statusCode, std::move(rawBody))) {}

    std::string message;
};

// Signs the player in with the stored login, or signs him up as a new player if there is none. Features get the game's
// only handler from the BrisquelServerCommunicationService.
class BrisquelJWTRequestHandler : public JWTRequestHandler {
  public:
    using JWTRequestHandler::JWTRequestHandler;

    // The answer is null if the server sent something other than a TAnswer.
    template <class TAnswer>
    void SendRequest(const HttpRequest<>& request, Delegate<Ptr<const TAnswer>> onSuccess,
                     Delegate<const BrisquelJWTFailureResponse&> onFail) {
        JWTRequestHandler::SendRequest<TAnswer>(
            request, {*this, [onSuccess](const HttpResponse<TAnswer>& response) { onSuccess(response.ParsedBody()); }},
            {*this, [onFail](const HttpResponse<>& response) { onFail(BrisquelJWTFailureResponse(response)); }});
    }

    void Send(const HttpRequest<>& request, Delegate<const HttpResponse<>&> onAnswer) override;
    void AnswerBy(AnswerScript& script) { scripts.push_back(script); }  // for as long as the script lives

    // Signs in or up again, even if credentials are stored.
    void RefreshCredentials(Delegate<> onSuccess, Delegate<> onFailure);

  protected:
    void TryGetCredentials(Delegate<const Acquired&> onDone) override;
    void TryGetNewCredentials(Delegate<const Acquired&> onDone) override;
    void SaveCredentials(const JWTCredentials& credentials) override;

  private:
    void OnSignedIn(const std::string& id, const HttpResponse<>& response);
    bool IsAnotherPlayerRestored();  // whether his game has replaced this player's in this run

    std::string playerOfThisRun;  // empty before the first request
    std::vector<Ref<AnswerScript>> scripts;
    std::vector<Delegate<const Acquired&>> waiting;  // for the sign-in or sign-up that is under way
};
