/*
 * Keeps a list of the requests under way and derives from it both the refusal of duplicates and
 * the wait box. Send adds an entry, the answer removes it, and NotifyChanged follows both changes.
 * Between the removal and that call, OnAnswer hands the answer to the caller's callbacks.
 */
#include "liveops/events/common/WebClient.h"

#include <algorithm>

#include "liveops/core/Leaderboards.h"
#include "server/client/BrisquelServerCommunicationService.h"
#include "shell/framework/Localization.h"
#include "ui/popups/Popup_ConfirmBox.h"

namespace {

// Without a "?", find returns npos and substr keeps the whole path. The result only points into
// `path`, so Send copies it into a string for the list.
std::string_view WithoutQuery(std::string_view path) { return path.substr(0, path.find('?')); }

}  // namespace

bool WebClient::IsWaiting(std::string_view path) const {
    return std::ranges::count(running, WithoutQuery(path), &Running::path) > 0;
}

void WebClient::Send(const RequestWrapper& wrapper) {
    const HttpRequest<>& request = wrapper.request;
    if (!wrapper.allowsMultiple && IsWaiting(request.path))
        return wrapper.onFail(BrisquelJWTFailureResponse(400, "Request already running"));
    const auto place =
        running.insert(running.end(), {std::string(WithoutQuery(request.path)), wrapper.runsInBackground});
    NotifyChanged();
    const auto onAnswer = [this, wrapper, place](const HttpResponse<>& response) {
        // The entry goes before the callbacks run, so that they may send to the same path again
        // without being refused. `place` is still valid here, because a list's iterators survive
        // the insertion and removal of other entries.
        running.erase(place);
        OnAnswer(wrapper, response);
        NotifyChanged();  // last, so that a follow-up request keeps the wait box open
    };
    ServiceLocator::Find<BrisquelServerCommunicationService>().ServerRequestHandler().Send(request, {*this, onAnswer});
}

void WebClient::OnAnswer(const RequestWrapper& wrapper, const HttpResponse<>& response) {
    // `read` has already called the success callback when it returns true. A successful answer
    // whose body does not parse goes on as a failure.
    if (response.IsShowingSuccess() && wrapper.read(response)) return;
    const BrisquelJWTFailureResponse failure(response);
    const bool isOffline = !failure.isFromServer &&
                           FetchServerRequestFailureResult(failure) == ServerRequestingResult::InternetNotConnected;
    if (!wrapper.runsInBackground)
        Popup_ConfirmBox::Tell(
            Localized(isOffline ? "Message/Network/InternetIsNotConnect" : "Message/Network/ServerError"));
    wrapper.onFail(failure);
}

void WebClient::NotifyChanged() {
    const bool mustWait = !std::ranges::all_of(running, &Running::runsInBackground);
    // The box is touched only when the need to wait flips, while the signal below is raised even
    // if the value stayed the same.
    if (mustWait != std::exchange(isWaiting, mustWait))
        mustWait ? waitingScreen.BegingWaiting() : waitingScreen.CloseWaiting();
    OnWaitingChanged.Raise(isWaiting);
}
