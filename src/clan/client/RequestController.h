#pragma once

#include <string>
#include <utility>

#include "server/client/JWTRequestHandler.h"

namespace Clan {

class ClanFailureResponse : public HttpResponse<> {
  public:
    explicit ClanFailureResponse(HttpResponse<> response);

    std::string clientForbiddenActionError;  // the server's reason, as a text for players; may be empty
    std::string ToString() const;            // for the log
};

using OnSuccess = Delegate<>;
using OnFail = Delegate<const ClanFailureResponse&>;

// Numbers the requests that fetch the same data. An answer is out of date if a later request has been answered already.
class AnswerOrder {
  public:
    int Ask() { return ++asked; }  // the new request's number
    // Returns whether the answer to this request still counts. If so, answers to earlier ones no longer do.
    bool AcceptIfNew(int number) {
        if (number < answered) return false;
        answered = number;
        return true;
    }

  private:
    int asked = 0;
    int answered = 0;
};

// Sends the clan's requests to its server. Each ends with exactly one call, of success or of failure, whatever the
// server answers.
class RequestController : public Living {
  public:
    enum class EmptyAnswer { IsFailure, MeansNone };  // what a successful answer without content is taken for

    explicit RequestController(JWTRequestHandler& handler) : handler(handler) {}

    // Passes the answer to `take`, and then calls `onSuccess`.
    template <class TAnswer, class Take>
    void Send(HttpRequest<> request, Take take, OnSuccess onSuccess, OnFail onFail,
              EmptyAnswer emptyAnswer = EmptyAnswer::IsFailure) {
        Send(std::move(request), {*this, [take, onSuccess, onFail, emptyAnswer](const HttpResponse<>& response) {
                                      const HttpResponse<TAnswer> read(response);
                                      const bool isEmpty = response.IsShowingSuccess() && response.IsEmpty();
                                      if (const Ptr<const TAnswer> answer = read.ParsedBody())
                                          take(*answer);
                                      else if (isEmpty && emptyAnswer == EmptyAnswer::MeansNone)
                                          take(TAnswer());
                                      else
                                          return onFail(ClanFailureResponse(response));
                                      onSuccess();
                                  }});
    }
    // The content of a successful answer is not read.
    void Send(HttpRequest<> request, OnSuccess onSuccess, OnFail onFail);

  private:
    void Send(HttpRequest<> request, Delegate<const HttpResponse<>&> onAnswer);

    JWTRequestHandler& handler;
};

}  // namespace Clan
