#include <algorithm>
#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include "kit/Json.h"
#include "kit/Numbers.h"
#include "tests/support/server/Protocol.h"

// The game's own cloud saves. Their accounts are separate from those of the token API.
namespace gameserver {

namespace {

Json Account(World& world, const CloudAccount& account) {
    return {{"id", account.id},
            {"credentials",
             {{"access", world.cloudTokens.New(world.cloudTokens.access, account.id)},
              {"refresh", world.cloudTokens.New(world.cloudTokens.refresh, account.id)}}},
            {"login_info", {{"username", account.username}, {"password", account.saveCode}}},
            {"auth_data", account.authData},
            {"save_data", account.saveData}};
}

CloudAccount& AccountOf(World& world, int id) { return *std::ranges::find(world.cloudAccounts, id, &CloudAccount::id); }

CloudAccount& NewAccount(World& world) {
    const int id = 501 + static_cast<int>(world.cloudAccounts.size());
    return world.cloudAccounts.emplace_back(
        CloudAccount{.id = id, .username = fmt::format("cloud-{}", id), .saveCode = fmt::format("SAVE{}", id)});
}

Answer SignUp(World& world, const Call& call) {
    CloudAccount& account = NewAccount(world);
    account.deviceId = call.body["device_id"];
    return Account(world, account);
}

Answer SignIn(World& world, const Call& call) {
    for (const CloudAccount& account : world.cloudAccounts)
        if (call.body["zelvane_id"] == account.username && call.body["password"] == account.saveCode)
            return Account(world, account);
    if (!world.knowsEveryLogin) throw Refused("No active account found with the given credentials", 401);
    CloudAccount& returning = NewAccount(world);
    returning.username = call.body["zelvane_id"];
    returning.saveCode = call.body["password"];
    return Account(world, returning);
}

Answer Refresh(World& world, const Call& call) {
    const auto known = world.cloudTokens.refresh.find(call.body["refresh"].get<std::string>());
    if (known == world.cloudTokens.refresh.end()) throw Refused("Token is invalid or expired", 401);
    return Account(world, AccountOf(world, known->second));
}

Answer Update(World& world, const Call& call) {
    if (ToNumber<int>(call["int"]) != call.asker) throw Refused("This is the save of somebody else.");
    CloudAccount& account = AccountOf(world, call.asker);
    if (call.body.contains("save_data"))
        account.saveData = call.body["save_data"];
    else
        account.authData = call.body["auth_data"];
    return Json::object();
}

Answer Restore(World& world, const Call& call) {
    const auto owner = std::ranges::find(world.cloudAccounts, call["key"], &CloudAccount::saveCode);
    if (owner == world.cloudAccounts.end()) throw Refused("Not found.", 404);
    return Account(world, *owner);
}

Answer Mail(World& world, const Call& call) {
    world.mails.push_back(call["address"]);
    return Json::object();
}

}  // namespace

std::vector<Family> CloudSaveRequests() {
    const Headers headers = {{"Content-type", "application/json"}};
    return {{.base = "/cloud/api/player/",
             .headers = headers,
             .routes =
                 {
                     {"POST signup/", R"({"device_id": text})", SignUp},
                     {"POST signin/", R"({"password": text, "zelvane_id": text})", SignIn},
                     {"POST token/refresh/", R"({"refresh": text})", Refresh},
                 }},
            {.base = "/cloud/api/player/",
             .shows = Shows::CloudToken,
             .headers = headers,
             .routes = {
                 {"POST <int>/update/", R"({"save_data": text} or {"auth_data": text})", Update},
                 {"GET restore/?key=<key>", "", Restore},
                 {"GET restore/email/?<address>", "", Mail},
             }}};
}

}  // namespace gameserver
