#pragma once

#include <string>
#include <utility>

#include "server/client/JWTRequestHandler.h"

namespace Clan {

class ClanFailureResponse : public HttpResponse<> {
  public:
    explicit ClanFailureResponse(HttpResponse<> response);

    std::string clientForbiddenActionError;  // why, in the server's words for players; empty when it gave none
    std::string ToString() const;            // for the log
};

using OnSuccess = Delegate<>;
using OnFail = Delegate<const ClanFailureResponse&>;

// Numbers the questions whose answers bring the same thing. What was asked for later, and answered first, knows better.
class AnswerOrder {
  public:
    int Ask() { return ++asked; }
    bool IsNews(int number) {
        if (number < answered) return false;
        answered = number;
        return true;
    }

  private:
    int asked = 0;
    int answered = 0;
};

// Sends what the clan asks of its server. Every request is answered by one call, of success or of failure, whatever the
// server says.
class RequestController : public Living {
  public:
    enum class Empty { Fails, IsNothing };  // an answer that says nothing

    explicit RequestController(JWTRequestHandler& handler) : handler(handler) {}

    // Hands over what was answered and then tells of the success.
    template <class TAnswer, class Take>
    void Send(HttpRequest<> request, Take take, OnSuccess onSuccess, OnFail onFail, Empty empty = Empty::Fails) {
        Send(std::move(request), {*this, [take, onSuccess, onFail, empty](const HttpResponse<>& response) {
                                      const HttpResponse<TAnswer> read(response);
                                      const bool isNothing = response.IsShowingSuccess() && response.IsEmpty();
                                      if (const Ptr<const TAnswer> answer = read.ParsedBody())
                                          take(*answer);
                                      else if (isNothing && empty == Empty::IsNothing)
                                          take(TAnswer());
                                      else
                                          return onFail(ClanFailureResponse(response));
                                      onSuccess();
                                  }});
    }
    // Whatever a success brings is not read.
    void Send(HttpRequest<> request, OnSuccess onSuccess, OnFail onFail);

  private:
    void Send(HttpRequest<> request, Delegate<const HttpResponse<>&> onAnswer);

    JWTRequestHandler& handler;
};

}  // namespace Clan
