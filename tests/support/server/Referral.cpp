#include <algorithm>
#include <nlohmann/json.hpp>

#include "kit/Json.h"
#include "tests/support/server/Protocol.h"

// Codes with which players invite others. The game compares the refusals letter by letter, so they must not change.
namespace gameserver {

namespace {

std::vector<const Player*> InvitedBy(const World& world, const Player& inviter) {
    std::vector<const Player*> invited;
    for (const Player& player : world.players)
        if (player.invitedBy == &inviter && !player.isDeleted) invited.push_back(&player);
    return invited;
}

Answer ReadReferral(World& world, const Call& call) {
    const Player& player = call.Asker(world);
    Json invited = Json::array();
    for (const Player* other : InvitedBy(world, player))
        invited.push_back(
            {{"globalUniqueId", other->globalId}, {"deviceId", "device-" + other->globalId}, {"name", other->name}});
    return Json{{"my_referral_code", player.ReferralCode()},
                {"referral_code_invited_with", player.invitedBy ? Json(player.invitedBy->ReferralCode()) : Json()},
                {"claimed_goal_prizes", player.claimedGoals},
                {"referred_players", invited},
                {"goal_prize", FromText(world.goalPrizes)}};
}

Answer UseCode(World& world, const Call& call) {
    Player& player = call.Asker(world);
    if (player.invitedBy) throw Refused("already referred");
    const auto owner = std::ranges::find_if(world.players, [&](const Player& other) {
        return &other != &player && !other.isDeleted && call.body["referral_code"] == other.ReferralCode();
    });
    if (owner == world.players.end()) throw Refused("Not found.", 404);
    player.invitedBy = &*owner;
    const Json prizes = Json::array({{{"name", "Coin"}, {"count", 100}}, {{"name", "AllBooster"}, {"count", 1}}});
    return Json{{"Referral reward config", Json::array({{{"referral reward", {{"prizesConfigs", prizes}}}}})},
                {"user_name_referred", owner->name}};
}

Answer Claim(World& world, const Call& call) {
    Player& player = call.Asker(world);
    const int goal = call.body["claimed_prize"];
    if (goal < 1 || goal > static_cast<int>(world.referralGoals.size()))
        throw Refused("referred prize goal Id not found");
    if (std::ranges::find(player.claimedGoals, goal) != player.claimedGoals.end())
        throw Refused("you claimed this reward before");
    if (static_cast<int>(InvitedBy(world, player).size()) < world.referralGoals.at(static_cast<std::size_t>(goal) - 1))
        throw Refused("Not enough referred. you have not invited 4 person");
    player.claimedGoals.push_back(goal);
    return Json::object();
}

}  // namespace

std::vector<Family> ReferralRequests() {
    return {{.base = "/token/",
             .shows = Shows::PlayerToken,
             .routes = {
                 {"GET referral/", "", ReadReferral},
                 {"POST referral/use_code/", R"({"referral_code": text})", UseCode},
                 {"POST referral/claim/", R"({"claimed_prize": int})", Claim},
             }}};
}

}  // namespace gameserver
