/*
 * Takes house adverts from the request to files that can be used, as a chain of callbacks. The
 * constructor waits for the advertising id or a time limit, then Begin starts GetAds, which asks
 * for the public address, and AskForCreatives, whose answer fills waiting. LoadNext empties
 * waiting one file at a time, Add puts what can be used into ads, and Finish clears the folder and
 * raises OnGetAdsComplete. Without a base address, after an unreadable list or after the fourth
 * bad answer the chain ends early, and the signal is not raised.
 */
#include "ads/view/house/FennicManager.h"

#include <algorithm>
#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include "foundation/base/AssetReader.h"
#include "foundation/base/Authored.h"
#include "foundation/base/TimeScheduler.h"
#include "foundation/platform/DeviceService.h"
#include "kit/Json.h"
#include "kit/Log.h"
#include "kit/Text.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/drawing/SpriteLibrary.h"
#include "runtime/scene/Runtime.h"
#include "server/AnswerReading.h"

const Named<SettingsConfigurer<FennicSettings>, AuthoredConfiguration> named("Fennic.Config.ApiConfigData");

namespace {

constexpr int MostTries = 4;
constexpr float SecondsForAdvertisingId = 2;

Device& TheDevice() { return ServiceLocator::Find<Device>(); }
Web& TheWeb() { return ServiceLocator::Find<DeviceService<Web>>(); }

// A file name that stays the same from run to run: the address's 64-bit FNV-1a hash.
std::string FileNameFor(std::string_view url) {
    std::uint64_t hash = 14695981039346656037ull;
    // The cast matters where char is signed: a byte above 127 would otherwise spread ones into the
    // upper bits, and the same address could get another name on another device. The product is
    // meant to wrap at 64 bits.
    for (const char letter : url) hash = (hash ^ std::uint8_t(letter)) * 1099511628211ull;
    return fmt::format("{:016x}", hash);
}

// The key is not kept in version control, so it may be missing.
std::string ReadToken() {
    std::string token = ServiceLocator::Find<AssetReader>().ReadText("secrets/FennicApiToken").value_or("");
    // A line break at the end of the file would spoil the Authorization header. As unsigned char,
    // bytes above 127 are not taken for negative ones and erased.
    std::erase_if(token, [](unsigned char letter) { return letter <= ' '; });
    return token;
}

// Some networks answer every request with a page of their own, so the text is checked.
std::string AddressIn(std::string_view answer) {
    const std::string address(Trimmed(answer));
    // Checks the characters, not the form: they cover IPv4 and IPv6, while a web page fails at its
    // first angle bracket.
    return address.find_first_not_of("0123456789abcdefABCDEF.:") == address.npos ? address : "";
}

// An empty id counts as missing too, and so does one of zeros, which phones give when the player
// has refused ad tracking.
bool IsMissingId(const std::string& id) { return id.find_first_not_of("0-") == id.npos; }

}  // namespace

FennicManager::FennicManager() : settings(Authored<FennicSettings>()), apiToken(ReadToken()) {
    if (settings.baseUrl.empty()) return;
    const auto take = [this](const std::string& id) {
        googleAdId = IsMissingId(id) ? std::string() : id;
        Begin();
    };
    if (TheDevice().RequestAdvertisingId({*this, take}))
        ServiceLocator::Find<TimeScheduler>().Schedule(SecondsForAdvertisingId, {*this, &FennicManager::Begin});
    else
        Begin();
}

// The first request should contain the advertising id, but not every device provides it, so it is not awaited for ever.
void FennicManager::Begin() {
    // The exchange returns the old value, so a second caller does nothing. An id that comes late
    // is still stored and goes into Report and into repeated requests.
    if (!std::exchange(hasBegun, true)) GetAds();
}

void FennicManager::GetAds() {
    if (!TheDevice().IsOnline()) {  // that does not count as a try
        ServiceLocator::Find<TimeScheduler>().Schedule(1, {*this, &FennicManager::GetAds});
        return;
    }
    ++currentTryCount;
    if (settings.publicIpUrl.empty()) return AskForCreatives();
    const auto onAddress = [this](const WebAnswer& answer) {
        publicIp = answer.IsGood() ? AddressIn(answer.body) : std::string();
        AskForCreatives();
    };
    WebHeaders headers = Headers();
    // The token is for the advert server alone, and the address service may be another host.
    std::erase_if(headers, [](const auto& header) { return header.first == "Authorization"; });
    TheWeb().Send({.url = settings.publicIpUrl, .headers = headers, .timeout = 0}, {*this, onAddress});
}

void FennicManager::AskForCreatives() {
    Json body;
    for (const EnumName<AdType>& type : NamesOf(AdType())) body["types"].push_back(std::string(type.name));
    body["google_ad_id"] = googleAdId.empty() ? "no google id" : googleAdId;
    body["device_id"] = TheDevice().Id();
    TheWeb().Send(
        {.url = EndPoint("ad/show-ads"), .method = "POST", .headers = Headers(), .body = JsonText(body), .timeout = 0},
        {*this, &FennicManager::OnCreatives});
}

void FennicManager::OnCreatives(const WebAnswer& answer) {
    if (!answer.IsGood()) {
        // Bad answers 1, 2 and 3 lead to another round a second later, which asks for the public
        // address again; at the fourth, 4 < 4 is false and nothing more follows.
        if (currentTryCount < MostTries)
            ServiceLocator::Find<TimeScheduler>().Schedule(1, {*this, &FennicManager::GetAds});
        return;
    }
    Json list;
    if (!ParseJson(answer.body, list) || !list.is_array())
        return LogError("Fennic has error: the list of adverts cannot be read");
    for (Json& entry : list) {
        // Creative keeps its texts as strings, so other values are turned into JSON text first:
        // the number 5 becomes "5".
        if (entry.contains("config"))
            for (Json& option : entry["config"])
                if (!option.is_string() && !option.is_null()) option = JsonText(option);
        Creative creative;
        if (const JsonResult result = ReadAnswer(entry, creative))
            waiting.push_back(std::move(creative));
        else
            LogWarning("A house advert is left out: " + result.Text());
    }
    // LoadNext takes from the back: A, B, C is turned into C, B, A, so A is loaded first.
    std::ranges::reverse(waiting);
    LoadNext();
}

// Downloads the files one after another, in the order of the list. A picture from an earlier run is used again.
void FennicManager::LoadNext() {
    while (!waiting.empty()) {
        const Creative creative = std::move(waiting.back());
        waiting.pop_back();
        if (creative.PlacementType == AdPlacementType::VideoPlacement ||
            !Lowered(creative.AssetUrl).starts_with("http"))
            continue;
        const bool isSound = creative.PlacementType == AdPlacementType::VoicePlacement;
        const std::filesystem::path file = FileOf(creative);
        // Only a picture may skip the download, since Add reads it and removes a file that fails,
        // but takes a sound as it is.
        if (!isSound && std::filesystem::exists(file)) {
            Add(creative, file);
            continue;
        }
        const auto onLoaded = [this, creative, file](const WebAnswer& answer) {
            if (answer.IsGood())
                Add(creative, file);
            else
                LogWarning(fmt::format("The file of the house advert {} cannot be downloaded: {} {}", creative.Id,
                                       answer.status, answer.reason));
            // Needed after a failure too, or the remaining files and Finish would be missed.
            LoadNext();
        };
        TheWeb().Send({.url = creative.AssetUrl, .timeout = 0, .saveTo = file}, {*this, onLoaded});
        return;
    }
    Finish();
}

void FennicManager::Add(const Creative& creative, const std::filesystem::path& file) {
    // A picture and a sound may share an id. Of two entries with the same id and placement type,
    // the first one added stays.
    const auto isSame = [&creative](const ActiveAd& ad) {
        return ad.creative.Id == creative.Id && ad.creative.PlacementType == creative.PlacementType;
    };
    if (std::ranges::any_of(ads, isSame)) return;
    const bool isSound = creative.PlacementType == AdPlacementType::VoicePlacement;
    const std::string media = isSound ? std::filesystem::path(file).replace_extension().string() : SpriteFor(file);
    // Only a picture can fail here. Left in place, its file would be found by LoadNext at the next
    // start and used again instead of being replaced.
    if (media.empty()) {
        std::error_code ignored;
        std::filesystem::remove(file, ignored);  // it is fetched anew at the next start
    } else {
        ads.push_back({creative, media});
    }
}

std::string FennicManager::SpriteFor(const std::filesystem::path& picture) {
    std::optional<Picture> read = Picture::LoadAny(picture);
    if (!read) return {};
    const std::string name = "downloaded/" + picture.stem().string();
    Runtime::Get().Sprites().Add(name, std::move(*read));
    return name;
}

void FennicManager::Finish() {
    std::error_code error;
    for (const auto& entry : std::filesystem::directory_iterator(Folder(), error)) {
        const std::string name = entry.path().stem().string();
        // The stem leaves out the ending, so one test fits both .mp3 and .picture. This has to
        // wait until ads is complete, or files still needed would be deleted.
        const bool isUsed =
            std::ranges::any_of(ads, [&name](const ActiveAd& ad) { return FileNameFor(ad.creative.AssetUrl) == name; });
        if (!isUsed) std::filesystem::remove(entry.path(), error);
    }
    // Set before the signal, so that a listener asking IsReady gets true.
    isReady = true;
    LogInfo("Fennic sdk initialized");
    OnGetAdsComplete.Raise();
}

// The list may name a sound as a banner. It cannot be shown, so the next banner is.
Ptr<const ActiveAd> FennicManager::GetActiveAd(AdType type) const {
    const AdPlacementType wanted =
        type == AdType::InterstitialSound ? AdPlacementType::VoicePlacement : AdPlacementType::ProductPlacement;
    const auto found = std::ranges::find_if(ads, [type, wanted](const ActiveAd& ad) {
        return ad.creative.Type == type && ad.creative.PlacementType == wanted;
    });
    // Points into ads, so it should not be kept while Add may still append adverts; after Finish
    // the list no longer changes.
    return found == ads.end() ? nullptr : &*found;
}

void FennicManager::Report(EngagementType type, const Creative& creative) const {
    Json engagement{{"engagement_type", NameOf(type)},
                    {"campaign_id", creative.CampaignId},
                    {"zone_id", creative.ZoneId},
                    {"app_id", 0},
                    {"publisher_id", 0},
                    {"creative_id", creative.Id},
                    {"region_id", 0},
                    {"user_ip", publicIp},
                    {"google_ad_id", nullptr},
#ifdef __ANDROID__
                    {"platform", "AND"},
#else
                    {"platform", "IOS"},
#endif
                    {"deviceModel", TheDevice().Id()},
                    {"duration", 0},
                    {"visibilityScore", 0},
                    {"screenCoverage", 0},
                    {"angleQuality", 0},
                    {"cost", float(creative.Price)}};
    if (!googleAdId.empty()) engagement["google_ad_id"] = googleAdId;
    TheWeb().Send({.url = EndPoint("data/engagement/batch"),
                   .method = "POST",
                   .headers = Headers(),
                   .body = JsonText({{"engagements", {engagement}}}),
                   .timeout = 0});
}

std::filesystem::path FennicManager::FileOf(const Creative& creative) {
    const bool isSound = creative.PlacementType == AdPlacementType::VoicePlacement;
    return Folder() / (FileNameFor(creative.AssetUrl) + (isSound ? ".mp3" : ".picture"));
}

std::filesystem::path FennicManager::Folder() {
    const std::filesystem::path folder = TheDevice().CacheFolder() / "house-adverts";
    std::error_code ignored;
    std::filesystem::create_directories(folder, ignored);
    return std::filesystem::absolute(folder);
}

WebHeaders FennicManager::Headers() const {
    WebHeaders headers{{"Content-Type", "application/json"}, {"Accept", "application/json"}};
    if (!apiToken.empty()) headers.emplace_back("Authorization", "Token " + apiToken);
    return headers;
}

std::string FennicManager::EndPoint(std::string_view route) const {
    const std::string& base = settings.baseUrl;
    // Cuts slashes at the end: "host//" and "ad/show-ads" give "host/ad/show-ads". If there is
    // nothing but slashes, npos + 1 is 0 and the base becomes empty.
    return base.substr(0, base.find_last_not_of('/') + 1) + "/" + std::string(route);
}

void FennicSettings::Describe(Fields& field) {
    field("BaseUrl", baseUrl);
    field("publicIpUrl", publicIpUrl);
}
