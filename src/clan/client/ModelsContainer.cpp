/*
 * Pairs the models' members with the server's field names, which often differ, as with
 * membersCount and "member_count". Changing a name here changes what is looked for in the server's
 * data, while renaming a member does not. Types derived from User describe the user's fields first
 * and then add their own.
 */
#include "clan/client/ModelsContainer.h"

#include "kit/ValueType.h"

namespace Clan {

void User::Describe(Fields& field) {
    field("id", id);
    field("profile_name", profileName);
    field("avatar", avatar);
    field("level", level);
    field("help_points", helpPoints);
    field("is_online", isOnline);
}

// The members are set aside and put back, as the assignment would replace them with the answer's,
// which Team::Describe does not fill.
void Team::Setup(const Team& answer) {
    std::vector<User> kept = std::move(members);
    *this = answer;
    members = std::move(kept);
}

void Team::Describe(Fields& field) {
    field("id", id);
    field("avatar", avatar);
    field("name", name);
    field("description", description);
    field("team_id", teamId);
    field("member_count", membersCount);
    field("min_level_to_join", minLevelToJoin);
    field("owner", ownerId);
    field("help_points", helpPoints);
    field("total_user_level", level);
    field("score", score);
    field("is_private", isPrivate);
}

void Message::Sender::Describe(Fields& field) {
    // The user's fields stand beside the sender's own in the same object, not in a nested one.
    User::Describe(field);
    field("donation_count", donationsCount);
    field("donors", donors);
}

void Message::Describe(Fields& field) {
    field("_id", id);
    field("owner", sender);
    field("created_time", time);
    field("type", type);
    field("message", text);
}

void Chat::Describe(Fields& field) { field("chats", messages); }

void Donation::Describe(Fields& field) {
    field("bucket_id", id);
    field("donors", donors);
    field("last_user_name", lastDonorName);
}

void Donations::Describe(Fields& field) { field("buckets", list); }

void LeaderboardUser::Describe(Fields& field) {
    User::Describe(field);
    field("rank", rank);
    field("score", score);
    field("team_name", teamName);
    field("team_avatar", teamAvatar);
}

void LeaderboardTeam::Describe(Fields& field) {
    field("rank", rank);
    field("id", id);
    field("avatar", avatar);
    // A team's name is "team_name" on a leaderboard, but "name" in Team.
    field("team_name", name);
    field("member_count", membersCount);
    field("score", score);
}

}  // namespace Clan
