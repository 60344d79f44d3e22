#pragma once

#include "liveops/events/chickenclicker/ChickenClickerMainHandler.h"
#include "liveops/events/chickenclicker/ChickenClickerServerModels.h"
#include "liveops/events/common/WebClient.h"

namespace ChickenClicker {

// The friends whom the player has invited to the event. Each of them brings eggs once, and more with his first
// purchase.
class ChickenClickerFriendsPanelHandler : public Living {
  public:
    ChickenClickerFriendsPanelHandler(const ChickenClickerEventMetaData& data, ChickenClickerMainHandler& main)
        : data(data), main(main) {}

    void LoadFriends();  // until an answer comes, the friends that were loaded before stay
    bool IsLoading() const { return client.IsWaiting(Path()); }
    const std::vector<ChickenClickerFriendModel>& Friends() const { return friends; }

    // By the friend's id
    bool IsJoinClaimed(int id) const { return ChickenClickerFriendProfiler(data, id).joinClaimed.Get(); }
    bool IsConvertedClaimed(int id) const { return ChickenClickerFriendProfiler(data, id).convertedClaimed.Get(); }
    bool ClaimJoin(int id);
    bool ClaimConverted(int id);

  private:
    std::string Path() const { return "player_event/" + data.eventRepetitionUuId + "/referrals/"; }
    void OnFriends(const GetFriendsResponseBody& answer);
    Ptr<const ChickenClickerFriendModel> Find(int id) const;
    void Claim(const PersistentBool& claimed, std::int64_t reward, std::string_view reportedAs);

    const ChickenClickerEventMetaData& data;
    ChickenClickerMainHandler& main;
    std::vector<ChickenClickerFriendModel> friends;
    WebClient client;
    const Connection waiting = client.OnWaitingChanged.Connect(*this, [this](bool) { main.OnDataChanged.Raise(); });
};

}  // namespace ChickenClicker
