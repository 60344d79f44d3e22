#include <algorithm>
#include <nlohmann/json.hpp>

#include "kit/Json.h"
#include "tests/support/server/Protocol.h"
#include "tests/support/server/Records.h"

// The game server: configuration, time, gift codes and names. Challenge.cpp has the neighbourhood challenge.
namespace gameserver {

namespace {

Json Blocks(const OrderedMap<std::string, std::string>& blocks) {
    Json document = Json::object();
    for (const auto& [name, block] : blocks) document[name] = FromText(block);
    return document;
}

Answer AddressList(World&, const Call& call) {
    const std::string here = "http://" + call.request.Header("Host");
    return Json{{"QuillmarkServer", here + "/game"},
                {"QuillmarkFailServer", here + "/fail"},
                {"TessaloomLiveopsServer", here + "/liveops/"},
                {"JWTServer", here + "/token/"}};
}

Answer Configuration(World& world, const Call& call) {
    Player& player = call.Asker(world);
    if (call.body.contains("cohort"))
        player.cohort = call.body["cohort"];
    else if (player.cohort.empty())
        player.cohort = world.newPlayersCohort;
    return Ok({{"status", world.configurationStatus},
               {"country", ""},
               {"cohort", player.cohort},
               {"serverTimeUtc", world.time},
               {"test", false},
               {"debug", false},
               {"links", {{"market", ""}, {"instagram", ""}, {"telegram", ""}}},
               {"config", Blocks(world.config)},
               {"cohortConfig", Blocks(world.cohortConfig[player.cohort])}});
}

Answer ForceCohort(World& world, const Call& call) {
    call.Asker(world).cohort = call.body["cohort"];
    return Ok(Json::object());
}

Answer Time(World& world, const Call&) { return Ok({{"serverTimeUtc", world.time}, {"status", "OK"}}); }

Refusal GiftCodeRefused(const std::string& message, int status) {
    return {{400, {{"msg", message}, {"data", JsonText({{"status", status}})}}}};
}

Answer UseGiftCode(World& world, const Call& call) {
    Player& player = call.Asker(world);
    const auto gift = std::ranges::find(world.giftCodes, call.body["code"].get<std::string>(), &GiftCode::code);
    if (gift == world.giftCodes.end()) throw GiftCodeRefused("gift_code_not_found", 10);
    if (gift->expires <= world.time) throw GiftCodeRefused("gift_code_expired", 20);
    if (std::ranges::find(gift->usedBy, &player) != gift->usedBy.end()) throw GiftCodeRefused("gift_code_used", 40);
    if (static_cast<int>(gift->usedBy.size()) >= gift->uses) throw GiftCodeRefused("gift_code_full", 30);
    gift->usedBy.push_back(&player);
    return Ok({{"giftCodeName", gift->code},
               {"rewardsConfig",
                {{"rewards", FromText(gift->rewards)},
                 {"setScenario", {{"targetScenarioIndex", gift->scenario}}},
                 {"goldenTicket", {{"shouldMarkGoldenTicketAsPurchased", gift->goldenTicket}}}}}});
}

Answer SetUsername(World& world, const Call& call) {
    Player& player = call.Asker(world);
    player.name = call.body["username"];
    return Ok({{"username", player.name}});
}

}  // namespace

Json Ok(const Json& data) { return {{"msg", "ok"}, {"data", data}}; }

std::vector<Family> ConfigurationRequests() {
    const std::string market = R"("CafeBazaar" or "GooglePlay" or "Myket")";
    const std::string device = R"({"packageName": text, "env": "prod", "clientVersion": int, "platform": "ANDROID", )"
                               R"("market": )" +
                               market + R"(, "globalUniqueId": text, "deviceId": text)";
    return {{.base = "", .routes = {{"GET /urls", "", AddressList}}},
            {.base = "/game",
             .headers = {{"Content-Type", "application/json"}},
             .routes = {
                 {"POST /info", device + "} or " + device + R"(, "cohort": text})", Configuration},
                 {"POST /player/cohort/force-update", device + R"(, "cohort": text})", ForceCohort},
                 {"POST /time", "aa", Time},
                 {"POST /gift-code/player/use",
                  R"({"gamePackageName": text, "env": "prod", "globalUniqueId": text, "code": text})", UseGiftCode},
                 {"POST /player/set-username",
                  R"({"packageName": text, "env": "prod", "market": )" + market +
                      R"(, "globalUniqueId": text, "username": text})",
                  SetUsername},
             }}};
}

}  // namespace gameserver
