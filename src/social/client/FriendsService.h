/*
 * Gives the game its calls to the friend server, each reporting through one of two callbacks. With
 * mock data on, the callback runs before the call returns; otherwise it depends on the server's
 * handler, so callers should not rely on either order.
 */
#pragma once

#include <optional>

#include "foundation/base/ServiceLocator.h"
#include "server/client/BrisquelJWTRequestHandler.h"
#include "social/client/Friends.h"
#include "social/client/FriendsMockRequestHandler.h"

// The player's friends: the list, friend requests, and the lives that friends send each other.
class FriendsService : public virtual Service {
  public:
    using OnFail = Delegate<const BrisquelJWTFailureResponse&>;
    using OnAction = Delegate<const FriendActionResponseBody&>;

    // Friend requests and life requests arrive in the same list and are told apart by `type`.
    void GetInbox(Delegate<const FriendInboxResponseBody&> onSuccess, OnFail onFail);
    void GetFriends(Delegate<const GetFriendsResponseBody&> onSuccess, OnFail onFail);
    void GetSuggestions(Delegate<const FriendSuggestionsResponseBody&> onSuccess, OnFail onFail);
    void SearchPlayers(const std::string& searchTerm, Delegate<const FriendSearchResponseBody&> onSuccess,
                       OnFail onFail, std::optional<int> page = {});

    void RequestLives(OnAction onSuccess, OnFail onFail);
    // Donates to one friend per call, although the request format could carry several.
    void DonateLives(int friendId, OnAction onSuccess, OnFail onFail);
    void Unfriend(int friendId, OnAction onSuccess, OnFail onFail);
    void InviteToTeam(int friendId, OnAction onSuccess, OnFail onFail);
    void SendFriendRequest(int friendId, OnAction onSuccess, OnFail onFail);
    void CancelFriendRequest(int friendId, OnAction onSuccess, OnFail onFail);
    void AcceptFriendRequest(int friendId, OnAction onSuccess, OnFail onFail);
    void RejectFriendRequest(int friendId, OnAction onSuccess, OnFail onFail);

    // For developers without a server: from the next call on, invented friends answer.
    void SetMockDataEnabled(bool enabled) { isMockDataEnabled = enabled; }

  private:
    // Asked anew for each request, so the result should not be kept: the mock switch may change.
    HttpRequestHandler& RequestHandler();
    // Defined in the source file, so it can be used only there.
    template <class TAnswer>
    void Send(HttpRequest<> request, Delegate<const TAnswer&> onSuccess, OnFail onFail);
    void Act(const std::string& path, int friendId, OnAction onSuccess, OnFail onFail);

    // A member, so the reference that RequestHandler returns lives as long as the service.
    FriendsMockRequestHandler mockRequestHandler;
    bool isMockDataEnabled = false;
};
inline FriendsService& Friends() { return ServiceLocator::Find<FriendsService>(); }
