#include <algorithm>
#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include "kit/Json.h"
#include "tests/support/server/Protocol.h"
#include "tests/support/server/Records.h"

namespace gameserver {

namespace {

Json NewCredentials(World& world, const Player& player) {
    return {{"access", world.tokens.New(world.tokens.access, player.id)},
            {"refresh", world.tokens.New(world.tokens.refresh, player.id)}};
}

Answer SignUp(World& world, const Call& call) {
    Player& player = world.Player(call.body["device_id"]);
    player.username = fmt::format("login-{}", player.id);
    player.password = fmt::format("password-{}", player.id);
    return Json{{"credentials", NewCredentials(world, player)},
                {"login_info", {{"username", player.username}, {"password", player.password}}}};
}

Answer SignIn(World& world, const Call& call) {
    const auto player = std::ranges::find_if(world.players, [&](const Player& known) {
        return !known.isDeleted && !known.username.empty() && call.body["zelvane_id"] == known.username &&
               call.body["password"] == known.password;
    });
    if (player != world.players.end()) {
        // After a player has restored his game on another phone, that phone still sends the login it got before, but
        // the player's own id. The id counts.
        const auto owner = std::ranges::find_if(world.players, [&](const Player& known) {
            return !known.isDeleted && call.body["device_id"] == known.globalId;
        });
        return Json{{"credentials", NewCredentials(world, owner == world.players.end() ? *player : *owner)}};
    }
    if (!world.knowsEveryLogin) throw Refused("No active account found with the given credentials", 401);
    Player& returning = world.Player(call.body["device_id"]);
    returning.username = call.body["zelvane_id"];
    returning.password = call.body["password"];
    return Json{{"credentials", NewCredentials(world, returning)}};
}

Answer Refresh(World& world, const Call& call) {
    const auto known = world.tokens.refresh.find(call.body["refresh"].get<std::string>());
    if (known == world.tokens.refresh.end()) throw Refused("Token is invalid or expired");
    return Json{{"credentials", {{"access", world.tokens.New(world.tokens.access, known->second)}}}};
}

Answer UpdateProfile(World& world, const Call& call) {
    Player& player = call.Asker(world);
    if (call.body.value("profile_name", Json()).is_string()) player.name = call.body["profile_name"];
    if (call.body.value("avatar", Json()).is_string()) player.avatar = call.body["avatar"];
    return PlayerRecord(player);
}

Answer UpdateStatistics(World& world, const Call& call) {
    call.Asker(world).statistics = call.request.body;
    return Json::object();
}

Answer DeletePlayer(World& world, const Call& call) {
    Player& player = call.Asker(world);
    if (player.team) world.Leave(player, "Leave");
    for (Player& other : world.players) {
        std::erase(other.friends, &player);
        std::erase_if(other.letters, [&](const Player::Letter& letter) { return letter.sender == &player; });
    }
    player.isDeleted = true;
    const auto isOfPlayer = [&](const auto& token) { return token.second == player.id; };
    erase_if(world.tokens.access, isOfPlayer);
    erase_if(world.tokens.refresh, isOfPlayer);
    return Json::object();
}

Answer RegisterForPush(World& world, const Call& call) {
    call.Asker(world).pushToken = call.body["registration_id"];
    return Json::object();
}

Answer SetConverted(World& world, const Call& call) {
    call.Asker(world).hasPaid = true;
    return Json::object();
}

}  // namespace

std::vector<Family> AccountRequests() {
    const std::string boosters = R"({"Bombs": int, "Rainbows": int, "TntRainbows": int})";
    return {
        {.base = "/token/",
         .routes =
             {
                 {"POST player/signup/", R"({"device_id": text, "client_version": int})", SignUp},
                 {"POST player/signin/",
                  R"({"zelvane_id": text, "password": text, "device_id": text, "client_version": int})", SignIn},
                 {"POST player/token/refresh/", R"({"refresh": text})", Refresh},
             }},
        {.base = "/token/",
         .shows = Shows::PlayerToken,
         .routes = {
             {"POST player/update/",
              R"({"profile_name": text} or {"avatar": text} or {"avatar": text or null, "profile_name": text or null})",
              UpdateProfile},
             {"POST player/update/statistics/",
              R"({"level": int, "statistics": {"Coins": int, "Stars": int, "Lives": int, "InfiniteLives": int, )"
              R"("Boosters": )" +
                  boosters + R"(, "InfiniteBoosters": )" + boosters + "}}",
              UpdateStatistics},
             {"POST player/delete_user/", "", DeletePlayer},
             {"POST fcm/", R"({"registration_id": text, "active": true, "type": "android"})", RegisterForPush},
             {"POST player/set_converted/", "", SetConverted},
         }}};
}

}  // namespace gameserver
