#pragma once

#include <list>
#include <string>
#include <type_traits>

#include "kit/Signal.h"
#include "server/client/BrisquelJWTRequestHandler.h"
#include "ui/popups/Popup_WaitBox.h"

// Sends one feature's requests to the game server. Meanwhile the player sees a wait box, and he is told if a request
// fails, unless it runs in the background. A second request to the same path is refused while the first one runs.
//
//     client.SendRequest<Tickets>(HttpRequest<>("player_event/ticket/list/"), {*this, &Farm::ShowTickets});
//     client.CreateRequest<Tickets>(request, onSuccess, onFail).RunInBackground().Send();
class WebClient : public Living {
  public:
    using OnFail = Delegate<const BrisquelJWTFailureResponse&>;

    class RequestWrapper {
      public:
        RequestWrapper& RunInBackground() {
            runsInBackground = true;
            return *this;
        }
        RequestWrapper& AllowMultipleRequest() {
            allowsMultiple = true;
            return *this;
        }
        void Send() { client.Send(*this); }

      private:
        friend class WebClient;
        using Read = Question<bool, const HttpResponse<>&>;  // false if the answer is not of the expected type
        RequestWrapper(WebClient& client, HttpRequest<> request, Read read, OnFail onFail)
            : client(client), request(std::move(request)), read(std::move(read)), onFail(std::move(onFail)) {}

        WebClient& client;
        HttpRequest<> request;
        Read read;
        OnFail onFail;
        bool runsInBackground = false;
        bool allowsMultiple = false;
    };

    template <class TAnswer>
    RequestWrapper CreateRequest(HttpRequest<> request, Delegate<const TAnswer&> onSuccess, OnFail onFail = {}) {
        const auto read = [onSuccess](const HttpResponse<>& response) {
            if constexpr (std::is_empty_v<TAnswer>) {  // only the success counts, whatever the answer says
                onSuccess(TAnswer());
                return true;
            }
            const HttpResponse<TAnswer> typed(response);
            if (const Ptr<const TAnswer> answer = typed.ParsedBody()) onSuccess(*answer);
            return bool(typed.ParsedBody());
        };
        return {*this, std::move(request), {*this, read}, std::move(onFail)};
    }
    template <class TAnswer>
    void SendRequest(HttpRequest<> request, Delegate<const TAnswer&> onSuccess, OnFail onFail = {}) {
        CreateRequest<TAnswer>(std::move(request), std::move(onSuccess), std::move(onFail)).Send();
    }

    bool IsWaiting(std::string_view path) const;  // for an answer from this path; what follows a "?" is ignored

    Signal<bool> OnWaitingChanged;  // when a request begins or ends: whether the player has to wait

  private:
    struct Running {
        std::string path;
        bool runsInBackground;
    };
    void Send(const RequestWrapper& wrapper);
    void OnAnswer(const RequestWrapper& wrapper, const HttpResponse<>& response);
    void NotifyChanged();

    std::list<Running> running;
    WaitingScreenController waitingScreen;
    bool isWaiting = false;
};
