#pragma once

#include <string>
#include <utility>

#include "kit/Delegate.h"
#include "server/client/HttpRequest.h"
#include "server/client/HttpResponse.h"

struct WebAnswer;

// Sends requests to one server. Each request is answered exactly once, whatever happens on the way, and never before
// the call has returned. No answer comes once this handler is gone.
class HttpRequestHandler : public virtual Living {
  public:
    explicit HttpRequestHandler(std::string baseURI) : baseURI(std::move(baseURI)) {}

    virtual void Send(const HttpRequest<>& request, Delegate<const HttpResponse<>&> onAnswer);

    // A status from 200 to 299 is a success, even if the body could not be read.
    template <class TBody>
    void SendRequest(const HttpRequest<>& request, Delegate<const HttpResponse<TBody>&> onSuccess,
                     Delegate<const HttpResponse<>&> onFail) {
        Send(request, {*this, [onSuccess, onFail](const HttpResponse<>& response) {
                           if (response.IsShowingSuccess())
                               onSuccess(HttpResponse<TBody>(response));
                           else
                               onFail(response);
                       }});
    }

    std::string baseURI;  // if it is empty, requests end as they do without a network
    float timeout = 15;   // seconds
};
