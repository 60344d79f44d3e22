/*
 * Loads the invited friends and pays out two rewards for each, one for joining and one for
 * converting. The loaded list decides who can be claimed for, while stored flags for each friend
 * keep a reward from being paid twice. Both claims end in Claim(), which pays through the main
 * handler and reports the fact.
 */
#include "liveops/events/chickenclicker/ChickenClickerFriendsPanelHandler.h"

#include <algorithm>

#include "analytics/AnalyticsManager.h"
#include "kit/ValueType.h"

namespace ChickenClicker {

void ChickenClickerFriendsPanelHandler::LoadFriends() {
    // One request at a time: a call while an answer is awaited does nothing.
    if (!main.HasServer() || IsLoading()) return;
    client
        .CreateRequest<GetFriendsResponseBody>(HttpRequest<>(Path()),
                                               {*this, &ChickenClickerFriendsPanelHandler::OnFriends})
        .RunInBackground()
        .Send();
}

// Farms that were unlocked by inviting friends stay unlocked, even if there are fewer friends later.
void ChickenClickerFriendsPanelHandler::OnFriends(const GetFriendsResponseBody& answer) {
    friends = answer.friends;
    const PersistentInt count = FriendsCount(data);
    // With 5 stored and 3 friends in the answer, 5 stays. With 6 in the answer, 6 is stored.
    if (const int now = static_cast<int>(friends.size()); now > count.Get()) count.Set(now);
}

Ptr<const ChickenClickerFriendModel> ChickenClickerFriendsPanelHandler::Find(int id) const {
    const auto found = std::ranges::find(friends, id, &ChickenClickerFriendModel::Id);
    return found == friends.end() ? nullptr : &*found;
}

bool ChickenClickerFriendsPanelHandler::ClaimJoin(int id) {
    // Nothing can be claimed before the list has been loaded, since the friend must be found in
    // it.
    if (!Find(id) || IsJoinClaimed(id)) return false;
    Claim(ChickenClickerFriendProfiler(data, id).joinClaimed, data.friends.joinReward, "NotConverted");
    return true;
}

bool ChickenClickerFriendsPanelHandler::ClaimConverted(int id) {
    const Ptr<const ChickenClickerFriendModel> found = Find(id);
    if (!found || !found->Converted || IsConvertedClaimed(id)) return false;
    Claim(ChickenClickerFriendProfiler(data, id).convertedClaimed, data.friends.convertedReward, "Converted");
    return true;
}

void ChickenClickerFriendsPanelHandler::Claim(const PersistentBool& claimed, std::int64_t reward,
                                              std::string_view reportedAs) {
    // The flag is a temporary of the calling method and is captured by reference, so the callback
    // must not be kept beyond this call.
    main.GiveReward(static_cast<double>(reward), [&claimed] { claimed.Set(true); });
    AnalyticsManager::SendEvent(Fact("ChickenClicker:FriendRewardClaim:" + std::string(reportedAs)));
}

}  // namespace ChickenClicker
