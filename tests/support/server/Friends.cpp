#include <algorithm>
#include <fmt/chrono.h>
#include <nlohmann/json.hpp>

#include "kit/Json.h"
#include "kit/Text.h"
#include "tests/support/server/Protocol.h"

// Friends and their letters. In these answers ids are numbers.
namespace gameserver {

namespace {

constexpr std::size_t PageSize = 20;

Json Friend(const Player& player) {
    return {{"id", player.id},
            {"zelvane_id", player.globalId},
            {"profile_name", player.name.empty() ? Json() : Json(player.name)},
            {"score", player.score},
            {"level", player.level},
            {"avatar", player.avatar},
            {"team_avatar", player.team ? player.team->avatar : ""},
            {"help_points", player.helpPoints},
            {"is_online", player.isOnline},
            {"team_name", player.team ? player.team->name : ""}};
}

std::string IsoText(std::int64_t time) {
    return fmt::format("{:%Y-%m-%dT%H:%M:%S}+00:00", fmt::gmtime(static_cast<std::time_t>(time)));
}

Json Detail(const std::string& text) { return {{"detail", text}}; }

bool AreFriends(const Player& one, const Player& other) {
    return std::ranges::find(one.friends, &other) != one.friends.end();
}

void Send(World& world, Player& sender, Player& receiver, const std::string& type, std::int64_t lockedUntil = 0) {
    const std::string message = type == "FriendRequest" ? "" : "is requesting a life!";
    std::erase_if(receiver.letters, [&](const auto& old) { return old.sender == &sender && old.type == type; });
    receiver.letters.push_back({++world.lastMessage, &sender, type, message, lockedUntil});
}

// Removes the letter. Returns false if there is none.
bool TakeLetter(Player& receiver, const Player& sender, const std::string& type) {
    return std::erase_if(receiver.letters,
                         [&](const auto& letter) { return letter.sender == &sender && letter.type == type; }) > 0;
}

Player& PlayerWithId(World& world, const Json& id) {
    if (Player* player = world.FindPlayer(id.get<int>())) return *player;
    throw Refused("There is no such player.", 404);
}

Answer ReadFriends(World& world, const Call& call) {
    Json friends = Json::array();
    for (const Player* player : call.Asker(world).friends) friends.push_back(Friend(*player));
    return Json{{"friends", friends}};
}

Answer ReadLetters(World& world, const Call& call) {
    Json results = Json::array();
    for (const Player::Letter& letter : call.Asker(world).letters)
        results.push_back({{"id", letter.id},
                           {"sender", Friend(*letter.sender)},
                           {"message", letter.message},
                           {"type", letter.type},
                           {"lock_timestamp", letter.lockedUntil ? Json(IsoText(letter.lockedUntil)) : Json()}});
    return Json{{"results", results}};
}

Answer Suggest(World& world, const Call& call) {
    const Player& asker = call.Asker(world);
    Json suggestions = Json::array();
    for (const Player& player : world.players)
        if (&player != &asker && !player.isDeleted && !AreFriends(asker, player) && suggestions.size() < PageSize)
            suggestions.push_back(Friend(player));
    return Json{{"suggestions", suggestions}};
}

Answer Search(World& world, const Call& call) {
    const std::string wanted = Lowered(call["search"]);
    std::vector<const Player*> found;
    for (const Player& player : world.players)
        if (!player.isDeleted && Lowered(player.name).find(wanted) != std::string::npos) found.push_back(&player);
    const std::size_t pages = (found.size() + PageSize - 1) / PageSize;
    const std::size_t page = call.named.contains("int") ? std::stoul(call["int"]) : 1;
    const auto link = [&](std::size_t to) {
        return to < 1 || to > pages ? Json() : Json("?search=" + call["search"] + "&page=" + std::to_string(to));
    };
    Json results = Json::array();
    for (std::size_t i = (page - 1) * PageSize; i < std::min(found.size(), page * PageSize); ++i)
        results.push_back(Friend(*found[i]));
    return Json{{"links", {{"next", link(page + 1)}, {"previous", link(page - 1)}}},
                {"count", found.size()},
                {"total_pages", pages},
                {"results", results}};
}

Answer AskForLives(World& world, const Call& call) {
    Player& player = call.Asker(world);
    if (player.friends.empty()) throw Refused("You have no friends yet.");
    const std::int64_t until = world.time + world.secondsBetweenLifeRequests;
    for (const Player::Letter& letter : player.letters)
        if (letter.type == "MyLifeRequest" && world.time < letter.lockedUntil)
            throw Refused("It is too early to ask again.");
    Send(world, player, player, "MyLifeRequest", until);
    for (Player* other : player.friends) Send(world, player, *other, "LifeRequest", until);
    return Detail("Your friends were asked.");
}

// The life joins those that the team has given.
Answer Donate(World& world, const Call& call) {
    Player& giver = call.Asker(world);
    if (call.body["donate_to"].size() != 1) throw Refused("A life goes to one friend.", 400);
    Player& asker = PlayerWithId(world, call.body["donate_to"][0]);
    if (!TakeLetter(giver, asker, "LifeRequest")) throw Refused("Nobody asks for this life.");
    ++giver.helpPoints;
    asker.lives.push_back({"f" + std::to_string(++world.lastMessage), {&giver}});
    return Detail("The life is on its way.");
}

Answer SendRequest(World& world, const Call& call) {
    Player& asker = call.Asker(world);
    Player& other = PlayerWithId(world, call.body["friend_id"]);
    if (&other == &asker) throw Refused("This is you.");
    if (AreFriends(asker, other)) throw Refused("You are friends already.");
    Send(world, asker, other, "FriendRequest");
    return Detail("The request was sent.");
}

Answer AcceptRequest(World& world, const Call& call) {
    Player& player = call.Asker(world);
    Player& sender = PlayerWithId(world, call.body["friend_id"]);
    if (!TakeLetter(player, sender, "FriendRequest")) throw Refused("This request is not there any more.");
    TakeLetter(sender, player, "FriendRequest");
    player.friends.push_back(&sender);
    sender.friends.push_back(&player);
    return Detail("You are friends now.");
}

Answer RejectRequest(World& world, const Call& call) {
    Player& player = call.Asker(world);
    if (!TakeLetter(player, PlayerWithId(world, call.body["friend_id"]), "FriendRequest"))
        throw Refused("This request is not there any more.");
    return Detail("The request was refused.");
}

Answer CancelRequest(World& world, const Call& call) {
    if (!TakeLetter(PlayerWithId(world, call.body["friend_id"]), call.Asker(world), "FriendRequest"))
        throw Refused("This request is not there any more.");
    return Detail("The request was taken back.");
}

Answer Unfriend(World& world, const Call& call) {
    Player& player = call.Asker(world);
    Player& other = PlayerWithId(world, call.body["friend_id"]);
    if (!AreFriends(player, other)) throw Refused("You are not friends.");
    std::erase(player.friends, &other);
    std::erase(other.friends, &player);
    return Detail("You are not friends any more.");
}

Answer Invite(World& world, const Call& call) {
    if (!call.Asker(world).team) throw Refused("You are in no team.");
    PlayerWithId(world, call.body["friend_id"]);
    return Detail("The invitation was sent.");
}

}  // namespace

std::vector<Family> FriendRequests() {
    const std::string friendId = R"({"friend_id": int})";
    return {{.base = "/token/",
             .shows = Shows::PlayerToken,
             .headers = {{"Accept-Language", "fa"}},
             .routes = {
                 {"GET friend/", "", ReadFriends},
                 {"GET friend/inbox/", "", ReadLetters},
                 {"GET friend/suggest/", "", Suggest},
                 {"GET player/search/?search=<search>", "", Search},
                 {"GET player/search/?search=<search>&page=<int>", "", Search},
                 {"POST friend/heart/request/", "", AskForLives},
                 {"POST friend/heart/donate/", R"({"donate_to": [int]})", Donate},
                 {"POST friend/send/request/", friendId, SendRequest},
                 {"POST friend/accept/request/", friendId, AcceptRequest},
                 {"POST friend/reject/request/", friendId, RejectRequest},
                 {"POST friend/cancel/request/", friendId, CancelRequest},
                 {"POST friend/unfriend/", friendId, Unfriend},
                 {"POST friend/invite/team/", friendId, Invite},
             }}};
}

}  // namespace gameserver
