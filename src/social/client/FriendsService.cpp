/*
 * Turns each friend call into an HTTP request and its answer into either a typed body or a
 * failure. The public methods only choose the path and the body; calls that concern one friend
 * mostly go through Act. All of them end in Send, which sets the language, picks the real or the
 * mock handler and parses the answer. The handler is chosen for each request, so switching mock
 * data leaves requests already sent alone.
 */
#include "social/client/FriendsService.h"

#include <fmt/format.h>

#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "kit/ValueType.h"
#include "server/client/BrisquelServerCommunicationService.h"
#include "server/client/UrlEncoded.h"

namespace {

struct FriendIdRequestBody {
    int friendId;

    void Describe(Fields& field) { field("friend_id", friendId); }
};

// The donation format takes a list of ids, unlike FriendIdRequestBody: for friend 12 it holds 12
// as the only entry of "donate_to".
struct DonateLivesRequestBody {
    std::vector<int> friendIds;

    void Describe(Fields& field) { field("donate_to", friendIds); }
};

class FriendsDevOptions : public DevelopmentOptionsDefinition {
    void Describe(DevOptions& option) override {
        option.Group("Friends", 34);
        // The service is looked up when the option is chosen, not when the options are listed.
        option("Enable Mock Data", [] { Friends().SetMockDataEnabled(true); });
        option("Disable Mock Data", [] { Friends().SetMockDataEnabled(false); });
    }
};
const Named<FriendsDevOptions, DevelopmentOptionsDefinition> named("FriendsDevOptions");

}  // namespace

HttpRequestHandler& FriendsService::RequestHandler() {
    // Returns before the lookup, so mock data works without the server communication service.
    if (isMockDataEnabled) return mockRequestHandler;
    return ServiceLocator::Find<BrisquelServerCommunicationService>().ServerRequestHandler();
}

// If the server reports success, an action counts as done even if the answer cannot be read. A list that cannot be read
// is a failure.
template <class TAnswer>
void FriendsService::Send(HttpRequest<> request, Delegate<const TAnswer&> onSuccess, OnFail onFail) {
    // Asks for Persian texts, which matters for `detail`, as it is shown to the player.
    request.headers["Accept-Language"] = "fa";
    // The delegates are captured by value because the answer may arrive long after this call has
    // returned.
    RequestHandler().Send(request,
                          {*this, [onSuccess, onFail](const HttpResponse<>& response) {
                               const HttpResponse<TAnswer> read(response);
                               // An action that succeeds with an unreadable body calls onSuccess
                               // with an empty `detail`, while GetFriends in the same case calls
                               // onFail. All branches are compiled for each TAnswer, so every
                               // answer type must be constructible from empty braces.
                               if (read.ParsedBody())
                                   onSuccess(*read.ParsedBody());
                               else if (std::same_as<TAnswer, FriendActionResponseBody> && response.IsShowingSuccess())
                                   onSuccess({});
                               else
                                   onFail(BrisquelJWTFailureResponse(response));
                           }});
}

void FriendsService::GetInbox(Delegate<const FriendInboxResponseBody&> onSuccess, OnFail onFail) {
    // The type of `onSuccess` decides which body Send parses.
    Send(HttpRequest<>("friend/inbox/"), std::move(onSuccess), std::move(onFail));
}

void FriendsService::GetFriends(Delegate<const GetFriendsResponseBody&> onSuccess, OnFail onFail) {
    // The mock handler compares the list paths literally, so a path changed here has to change
    // there too.
    Send(HttpRequest<>("friend/"), std::move(onSuccess), std::move(onFail));
}

void FriendsService::GetSuggestions(Delegate<const FriendSuggestionsResponseBody&> onSuccess, OnFail onFail) {
    Send(HttpRequest<>("friend/suggest/"), std::move(onSuccess), std::move(onFail));
}

void FriendsService::SearchPlayers(const std::string& searchTerm, Delegate<const FriendSearchResponseBody&> onSuccess,
                                   OnFail onFail, std::optional<int> page) {
    // Encoding keeps characters such as "&" in a name from starting a new parameter. Page 2 of
    // "dan" gives "player/search/?search=dan&page=2"; without a page the parameter is left out.
    std::string path = "player/search/?search=" + UrlEncoded(searchTerm);
    if (page) path += fmt::format("&page={}", *page);
    Send(HttpRequest<>(path), std::move(onSuccess), std::move(onFail));
}

void FriendsService::RequestLives(OnAction onSuccess, OnFail onFail) {
    // Sends neither a body nor a friend's id.
    Send(HttpRequest<>("friend/heart/request/", "POST"), std::move(onSuccess), std::move(onFail));
}

void FriendsService::DonateLives(int friendId, OnAction onSuccess, OnFail onFail) {
    // The inner braces make a list with the id as its single element; parentheses there would make
    // a list of that length.
    Send(HttpRequest("friend/heart/donate/", "POST", DonateLivesRequestBody{{friendId}}), std::move(onSuccess),
         std::move(onFail));
}

void FriendsService::Unfriend(int friendId, OnAction onSuccess, OnFail onFail) {
    Act("friend/unfriend/", friendId, std::move(onSuccess), std::move(onFail));
}

void FriendsService::InviteToTeam(int friendId, OnAction onSuccess, OnFail onFail) {
    Act("friend/invite/team/", friendId, std::move(onSuccess), std::move(onFail));
}

void FriendsService::SendFriendRequest(int friendId, OnAction onSuccess, OnFail onFail) {
    Act("friend/send/request/", friendId, std::move(onSuccess), std::move(onFail));
}

void FriendsService::CancelFriendRequest(int friendId, OnAction onSuccess, OnFail onFail) {
    Act("friend/cancel/request/", friendId, std::move(onSuccess), std::move(onFail));
}

void FriendsService::AcceptFriendRequest(int friendId, OnAction onSuccess, OnFail onFail) {
    Act("friend/accept/request/", friendId, std::move(onSuccess), std::move(onFail));
}

void FriendsService::RejectFriendRequest(int friendId, OnAction onSuccess, OnFail onFail) {
    Act("friend/reject/request/", friendId, std::move(onSuccess), std::move(onFail));
}

// Serves the actions that differ only in their path and send one "friend_id".
void FriendsService::Act(const std::string& path, int friendId, OnAction onSuccess, OnFail onFail) {
    Send(HttpRequest(path, "POST", FriendIdRequestBody{friendId}), std::move(onSuccess), std::move(onFail));
}
