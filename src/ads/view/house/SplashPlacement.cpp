/*
 * Shows a stored advert on the loading screen and stores the next one for a later start. The
 * background asks TryRequestSplash for a sprite when it is created, then counts the frames in
 * which it is visible and calls RecordSplashDisplay. When the adverts of this run arrive,
 * OnInventoryReady makes up for a missing report and replaces the stored files. The number of
 * displays is stored as well and belongs to one revision.
 */
#include "ads/view/house/SplashPlacement.h"

#include <fmt/format.h>
#include <fstream>
#include <iterator>

#include "ads/view/house/ProductPlacementPresentations.h"
#include "ads/view/house/ProductPlacementServices.h"
#include "foundation/base/KeyValueStore.h"
#include "foundation/platform/DeviceService.h"
#include "kit/Json.h"
#include "kit/Log.h"
#include "kit/ValueType.h"

const Named<ProductPlacementSplashBackground, Base> named(
    "Zoror3.ProductPlacement.Presentations.ProductPlacementSplashBackground");

ProductPlacementSplashController::ProductPlacementSplashController(ProductPlacementService& service)
    : service(service) {
    const ProductPlacementServerConfig::Splash& policy = service.Policy().splash;
    if (!policy.enabled) return;
    // A new revision starts its own count: after 3 displays of 3, it may be shown 3 times again.
    // The two values are written together, since the new revision beside the old count would block
    // the new splash.
    if (revision.Get() != policy.revision)
        KeyValues().Together([&] {
            revision.Set(policy.revision);
            displays.Set(0);
        });
    // Added before Activate, so that the signal finds its listener, and even if the count is used
    // up: another format may have activated the service, and the stored splash is then renewed all
    // the same.
    service.OnInventoryReady.Add({*this, &ProductPlacementSplashController::OnInventoryReady});
    if (CanDisplay()) service.Activate();
}

bool ProductPlacementSplashController::CanDisplay() const {
    const ProductPlacementServerConfig::Splash& policy = service.Policy().splash;
    // With a maximum of 3, the counts 0, 1 and 2 pass. A negative count is refused.
    return policy.enabled && displays.Get() >= 0 && displays.Get() < policy.maximumDisplays;
}

std::string ProductPlacementSplashController::TryRequestSplash() {
    // The exchange comes first, so the only request of this run is spent even if the splash may
    // not be displayed.
    if (std::exchange(wasRequested, true) || !CanDisplay()) return {};
    shown = Load();
    if (!shown) return {};
    service.Request(ProductPlacementFormat::Splash, "LoadingBackground", {shown->creative, shown->sprite});
    return shown->sprite;
}

void ProductPlacementSplashController::RecordSplashDisplay() {
    // `shown` is tested before wasSeen is set. So wasSeen implies that there is a kept splash, and
    // OnInventoryReady relies on this when it reads `shown`.
    if (!shown || std::exchange(wasSeen, true)) return;
    displays.Set(displays.Get() + 1);
    // If the service is not ready yet, the report is left to OnInventoryReady, which finds wasSeen
    // set.
    if (service.IsReady()) service.Report(EngagementType::IMP, shown->creative);
}

// Reports a splash that was seen before the server could be told, and stores the one for the next start.
void ProductPlacementSplashController::OnInventoryReady() {
    if (wasSeen) service.Report(EngagementType::IMP, shown->creative);
    std::error_code error;
    const Ptr<const ActiveAd> next = service.GetActiveAd(AdType::Splash);
    // Removing the JSON is enough to have no splash at the next start, as Load gives up without
    // it, whatever picture is left.
    if (!next || next->creative.Id < 1 || next->creative.CampaignId < 1) {
        std::filesystem::remove(File("json"), error);
        return;
    }
    std::filesystem::create_directories(File("json").parent_path(), error);
    // Written beside the stored one, which stays if the disk is full.
    std::filesystem::copy_file(FennicManager::FileOf(next->creative), File("picture.part"),
                               std::filesystem::copy_options::overwrite_existing, error);
    std::ofstream stream(File("json.part"));
    stream << ToJson(next->creative);
    // Closing writes out what is still buffered, so a failure shows in `stream` before the stored
    // files are replaced.
    stream.close();
    if (!error && stream) std::filesystem::rename(File("picture.part"), File("picture"), error);
    if (!error && stream) std::filesystem::rename(File("json.part"), File("json"), error);
    if (error || !stream) LogWarning("Product placement Splash cache could not save: " + error.message());
}

// A missing JSON is normal, as on a first start, and is not logged. Unreadable text, a wrong type
// and a missing sprite all leave `sprite` empty and share one warning.
std::optional<ProductPlacementSplashController::Kept> ProductPlacementSplashController::Load() {
    std::ifstream stream(File("json"));
    if (!stream) return {};
    const std::string text(std::istreambuf_iterator<char>(stream), {});
    Kept kept;
    if (FromJson(text, kept.creative) && kept.creative.Id > 0 && kept.creative.Type == AdType::Splash)
        kept.sprite = FennicManager::SpriteFor(File("picture"));
    if (kept.sprite.empty()) {
        LogWarning("Product placement Splash cache could not load");
        return {};
    }
    return kept;
}

std::string ProductPlacementSplashController::Status(const ProductPlacementServerConfig::Splash& saved) const {
    const auto text = [](bool value) { return value ? "True" : "False"; };
    const ProductPlacementServerConfig::Splash& policy = service.Policy().splash;
    std::error_code error;
    // The splash comes from the cache, so its request always succeeds at once.
    return fmt::format(
        "Splash selected={}, count={}, allowance={}, revision matches saved={}\n"
        "Splash cached for this launch={}, using cache={}, next-launch cache file={}\n"
        "Splash reporting bound={}, request state={}, outcome={}",
        text(wasRequested), displays.Get(), text(CanDisplay() && !wasSeen),
        text(policy.enabled && policy.revision == saved.revision), text(bool(shown)), text(bool(shown)),
        text(std::filesystem::exists(File("json"), error)), text(service.IsReady()), shown ? "RanToCompletion" : "",
        shown ? "Success" : "none");
}

// "json" gives FennicSplash.json. The .part files lie in the same folder, so putting them in place
// is a mere rename.
std::filesystem::path ProductPlacementSplashController::File(std::string_view ending) {
    return ServiceLocator::Find<Device>().CacheFolder() / "ProductPlacement" / ("FennicSplash." + std::string(ending));
}

// Without the services or a splash the sprite is empty: this node is then switched off and the
// logo stays.
void ProductPlacementSplashBackground::OnCreated() {
    const std::string sprite = ServiceLocator::Has<ProductPlacementServices>()
                                   ? ServiceLocator::Find<ProductPlacementServices>().splash.TryRequestSplash()
                                   : std::string();
    background->SetSprite(sprite);
    loadingLogo->SetActive(sprite.empty());
    GetNode().SetActive(!sprite.empty());
}

void ProductPlacementSplashBackground::LateUpdate() {
    const bool isSeen = ProductPlacementViewVisibility::IsVisible(GetNode());
    // Hidden frames do not count, but they do not reset the count either. As the test is for
    // equality, it is met once and the display is recorded once.
    if (isSeen && ++visibleFrames == ProductPlacementViewVisibility::FramesUntilSeen)
        ServiceLocator::Find<ProductPlacementServices>().splash.RecordSplashDisplay();
}

void ProductPlacementSplashBackground::Describe(Fields& field) {
    Base::Describe(field);
    field("background", background);
    field("loadingLogo", loadingLogo);
}
