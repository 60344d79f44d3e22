/*
 * Adds a group of development options that change or log the avatar states of this player. Apart
 * from the reward, they call UserAvatarsManager directly, so its checks hold here too: an avatar
 * must be made available before it can be collected, and collected before it can be applied. To
 * undo this, go the other way, and apply another avatar first.
 */
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "economy/Rewards.h"
#include "foundation/base/DebugPro.h"
#include "server/profile/UserAvatarsManager.h"
#include "ui/rewards/RewardGiving.h"

namespace {

UserAvatarsManager& Avatars() { return ServiceLocator::Find<UserAvatarsManager>(); }

void LogAll(std::string_view message, const std::vector<const UserAvatarData*>& avatars) {
    for (const UserAvatarData* avatar : avatars) UserAvatarLogger::LogInfo(message, *avatar);
}

// UnCollectUserAvatar_Debug doesn't look at the applied state, so the check is made here. Without
// it the player would show an avatar that he doesn't have, which AnalyzeForWrongStates logs as an
// error.
void UnCollect(std::string id) {
    const Ptr<const UserAvatarData> applied = Avatars().GetAppliedUserAvatar();
    // With no avatar applied there is nothing to protect, and the call goes through.
    if (!applied || applied->Id() != id) return Avatars().UnCollectUserAvatar_Debug(id);
    DebugPro::Log(LogType::ErrorLog,
                  "Dude, the avatar you are trying to unCollect, is currently applied, first change the applied "
                  "userAvatar for this user");
}

class UserAvatarsDevOptions : public DevelopmentOptionsDefinition {
    void Describe(DevOptions& option) override {
        option.Group("User Avatars", 14);
        option(
            "Give Avatar Reward",
            [](std::string id) {
                UserAvatarReward reward(id);
                Rewards::Give(reward, {});
            },
            "id")
            .Closes();
        option("Availablize Avatar", [](std::string id) { Avatars().MakeUserAvatarAvailable(id); }, "id");
        option("UnAvailablize Avatar", [](std::string id) { Avatars().MakeUserAvatarNotAvailable(id); }, "id");
        option("Collect Avatar", [](std::string id) { Avatars().CollectUserAvatar(id); }, "id");
        option("UnCollect Avatar", UnCollect, "id");
        option("Apply Avatar", [](std::string id) { Avatars().ApplyUserAvatar(id); }, "id").Closes();
        // AllUserAvatars gives the avatars themselves and not pointers as the filtered lists do,
        // so LogAll doesn't fit here.
        option("Log All Avatars", [] {
            for (const UserAvatarData& avatar : Avatars().AllUserAvatars())
                UserAvatarLogger::LogInfo("UserAvatar", avatar);
        });
        option("Log Available Avatars", [] { LogAll("Available UserAvatar", Avatars().GetAllAvailableUserAvatars()); });
        option("Log Collected Avatars", [] { LogAll("Collected UserAvatar", Avatars().GetAllCollectedUserAvatars()); });
        option("Log Applied Avatars", [] {
            // Logs nothing if no avatar is applied.
            if (const auto applied = Avatars().GetAppliedUserAvatar())
                UserAvatarLogger::LogInfo("Currently Applied UserAvatar", *applied);
        });
    }
};
const Named<UserAvatarsDevOptions, DevelopmentOptionsDefinition> named("UserAvatarsDevOptions");

}  // namespace
