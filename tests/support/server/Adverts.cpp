#include <algorithm>
#include <array>
#include <nlohmann/json.hpp>

#include "kit/Json.h"
#include "tests/support/server/Protocol.h"

// House adverts, their pictures and sounds, and the caller's public address.
namespace gameserver {

namespace {

constexpr std::array Kinds = {
    "Splash", "Banner", "Popup", "PopupButton", "InterstitialVideo", "InterstitialSound", "RewardedVideo"};

// 300 by 200 points of one colour, as PNG.
constexpr std::string_view Picture =
    "89504e470d0a1a0a0000000d494844520000012c000000c8010300000068114e1600000006504c5445f0aa28ffffffef5a86220000001e4944"
    "415478daedc13101000000c2a0f54f6d076fa000000000000000e0371e780001bde3341e0000000049454e44ae426082";

std::string Bytes(std::string_view digits) {
    std::string bytes;
    for (std::size_t i = 0; i + 1 < digits.size(); i += 2)
        bytes += static_cast<char>(std::stoi(std::string(digits.substr(i, 2)), nullptr, 16));
    return bytes;
}

// A second of silence, as MPEG sound.
std::string Silence() {
    std::string frame("\xff\xfb\x90\x64", 4);
    frame.resize(417);
    std::string sound;
    for (int i = 0; i < 38; ++i) sound += frame;
    return sound;
}

Answer Creatives(World& world, const Call& call) {
    if (call.body["types"] != Json(Kinds)) throw std::invalid_argument("It must ask for all types, in their order");
    Json creatives = Json::array();
    for (const Creative& creative : world.creatives) {
        const bool isSound = creative.type == "InterstitialSound";
        const Json format = {{"name", creative.type},
                             {"width", "300"},
                             {"content_type", std::ranges::find(Kinds, creative.type) - Kinds.begin()},
                             {"height", "200"}};
        creatives.push_back({{"id", creative.id},
                             {"ad_type", creative.type},
                             {"ad_placement_type", isSound ? "VoicePlacement" : "ProductPlacement"},
                             {"campaign_id", creative.campaign},
                             {"zone_id", 1},
                             {"price", 100},
                             {"asset_url", "http://" + call.request.Header("Host") + "/files/" + creative.file},
                             {"click_url", creative.clickUrl},
                             {"weight", 1},
                             {"format", format}});
        if (!creative.config.empty()) creatives.back()["config"] = FromText(creative.config);
    }
    return creatives;
}

Answer Engage(World& world, const Call& call) {
    for (const Json& engagement : call.body["engagements"]) world.engagements.push_back(JsonText(engagement));
    return Json::object();
}

Answer File(World& world, const Call& call) {
    const std::string& name = call["name"];
    const std::string type = name.ends_with(".mp3") ? "audio/mpeg" : "image/png";
    if (const auto own = world.files.find(name); own != world.files.end()) return {200, own->second, type};
    if (name == "picture.png") return {200, Bytes(Picture), type};
    if (name == "sound.mp3") return {200, Silence(), type};
    return {404, "There is no such file.", "text/plain"};
}

Answer PublicAddress(World&, const Call&) { return {200, "127.0.0.1", "text/plain"}; }

}  // namespace

std::vector<Family> AdvertRequests() {
    const Headers json = {{"Content-Type", "application/json"}, {"Accept", "application/json"}};
    const std::string engagement =
        R"({"engagement_type": "IMP" or "CLK" or "VOI", "campaign_id": int, "zone_id": int, "app_id": int, )"
        R"("publisher_id": int, "creative_id": int, "region_id": int, "user_ip": text, "google_ad_id": text or null, )"
        R"("platform": "AND" or "IOS", "deviceModel": text, "duration": int, "visibilityScore": int, )"
        R"("screenCoverage": int, "angleQuality": int, "cost": float})";
    return {{.base = "/adverts/",
             .shows = Shows::GameToken,
             .headers = json,
             .routes =
                 {
                     {"POST ad/show-ads", R"({"types": [text], "google_ad_id": text, "device_id": text})", Creatives},
                     {"POST data/engagement/batch", R"({"engagements": [)" + engagement + "]}", Engage},
                 }},
            {.base = "/files/", .routes = {{"GET <name>", "", File}}},
            {.base = "/ip", .headers = json, .routes = {{"GET ", "", PublicAddress}}}};
}

}  // namespace gameserver
