/*
 * Decides from the server's stored block whether house adverts may run, gets them through a
 * FennicManager, and turns requests into analytics events and engagement reports. The policy is
 * read once, in the constructor, and stays fixed for the life of the object. If a banner, popup or
 * audio advert is enabled, Activate follows at once. GetActiveAd yields nothing until the manager
 * is ready, and Request builds on that.
 */
#include "ads/view/house/ProductPlacementService.h"

#include <algorithm>
#include <fmt/format.h>

#include "analytics/AnalyticsManager.h"
#include "foundation/platform/DeviceService.h"
#include "kit/Text.h"
#include "kit/ValueType.h"
#include "server/ServerConfigManager.h"

namespace {

// AllowsFennic compares this with the provider's name as a whole, without trimming and with regard
// to case.
constexpr std::string_view HouseProvider = "Zoror3.ProductPlacement.Adapters.Fennic.FennicProductPlacementProvider";
constexpr std::string_view EntryPlacement = "MainMenuPopUpButton";

// Only the sound is mapped by name. The cast needs AdType to give the other four the same numbers
// as the format, such as 2 for the popup.
AdType AdTypeOf(ProductPlacementFormat format) {
    return format == ProductPlacementFormat::InterstitialAudio ? AdType::InterstitialSound : AdType(int(format));
}

// A refused policy is replaced by a default one with every switch off, so callers need to test
// only the flag of their own format.
ProductPlacementServerConfig ReadPolicy() {
    auto policy = ServerConfig::Block<ProductPlacementServerConfig>("productPlacement");
    if (!policy.AllowsFennic()) return {};
    // A splash that may never be shown is off, so that no server is asked for it.
    if (policy.splash.maximumDisplays < 1 || Trimmed(policy.splash.revision).empty()) policy.splash.enabled = false;
    return policy;
}

template <class... Arguments>
void Tell(const Arguments&... arguments) {
    AnalyticsManager::SendEvent(AnalyticsData_ProductPlacement(arguments...));
}

}  // namespace

// The outcome is a part of the name only if there is a result, so a start reads
// "ProductPlacement:RequestStarted:Banner:TasksTabBanner". The failure reason is set in both
// cases.
AnalyticsData_ProductPlacement::AnalyticsData_ProductPlacement(std::string_view fact, ProductPlacementFormat format,
                                                               std::string_view placementId,
                                                               const ProductPlacementResult* result) {
    std::string name = fmt::format("ProductPlacement:{}:{}:", fact, NameOf(format));
    if (result) name += fmt::format("{}:", NameOf(result->Outcome));
    AddDesignEvent(name.append(placementId));
    Set("provider", std::string("Fennic"));
    Set("failure_reason", std::string(NameOf(result ? result->FailureReason : ProductPlacementFailureReason::None)));
}

// The splash is left out of this test: whether it may still be shown depends on a stored count,
// which its own controller checks before it calls Activate.
ProductPlacementService::ProductPlacementService() : policy(ReadPolicy()) {
    if (policy.banner.enabled || policy.popup.enabled || policy.interstitialAudio.enabled) Activate();
}

void ProductPlacementService::Activate() {
    // Emplacing again would destroy the manager along with the adverts it holds, so a second call
    // stops here.
    if (fennic) return;
    fennic.emplace();
    fennic->OnGetAdsComplete.Add({*this, [this] { OnInventoryReady.Raise(); }});
}

Ptr<const ActiveAd> ProductPlacementService::GetActiveAd(AdType type) const {
    return IsReady() ? fennic->GetActiveAd(type) : nullptr;
}

// Both adverts need a positive id, and the button needs a config as well. Campaigns 7 and 7 make a
// pair; 7 and 8 do not, nor do 0 and 0.
bool ProductPlacementService::HasUsablePopUpButtonPair() const {
    const Ptr<const ActiveAd> button = GetActiveAd(AdType::PopupButton);
    const Ptr<const ActiveAd> popup = GetActiveAd(AdType::Popup);
    return button && popup && button->creative.Id > 0 && popup->creative.Id > 0 && button->creative.Config &&
           button->creative.CampaignId > 0 && button->creative.CampaignId == popup->creative.CampaignId;
}

// Does nothing before Activate has made the manager.
void ProductPlacementService::Report(EngagementType type, const Creative& creative) const {
    if (fennic) fennic->Report(type, creative);
}

ProductPlacementResult ProductPlacementService::Request(ProductPlacementFormat format, std::string_view placementId,
                                                        bool isEnabled, const Show& show) const {
    using enum ProductPlacementOutcome;
    // A disabled request sends RequestRejected alone. RequestStarted is kept for requests that go
    // on to RequestFinished.
    if (!isEnabled) {
        const ProductPlacementResult rejected{Disabled};
        Tell("RequestRejected", format, placementId, &rejected);
        return rejected;
    }
    Tell("RequestStarted", format, placementId);
    ProductPlacementResult result;
    const Ptr<const ActiveAd> ad = GetActiveAd(AdTypeOf(format));
    // Readiness is tested before the advert, as GetActiveAd also returns null while the manager is
    // not ready; the other way round, NotReady would be told as NoInventory. An empty `show` is
    // skipped and the advert is still reported, but a `show` that returns false prevents the
    // report.
    if (!IsReady())
        result = {Failure, ProductPlacementFailureReason::NotReady};
    else if (!ad || ad->creative.Id < 1)
        result = {NoInventory};
    else if (show && !show(*ad))
        result = {Failure, ProductPlacementFailureReason::InvalidPresentation};
    else {
        const bool isHeard = format == ProductPlacementFormat::InterstitialAudio;
        Report(isHeard ? EngagementType::VOI : EngagementType::IMP, ad->creative);
    }
    Tell("RequestFinished", format, placementId, &result);
    return result;
}

// Looks for no inventory and shows nothing, so it succeeds even before the manager is ready. It
// sends no engagement report: the splash's controller does that after the picture has been seen.
ProductPlacementResult ProductPlacementService::Request(ProductPlacementFormat format, std::string_view placementId,
                                                        const ActiveAd&) const {
    Tell("RequestStarted", format, placementId);
    const ProductPlacementResult result;
    Tell("RequestFinished", format, placementId, &result);
    return result;
}

void ProductPlacementService::TellEntryClicked() const {
    Tell("EntryButtonClicked", ProductPlacementFormat::PopUpButton, EntryPlacement);
}

void ProductPlacementService::OpenLink(const Creative& creative) const {
    if (creative.HasUsableLink()) ServiceLocator::Find<Device>().OpenLink(creative.ClickUrl);
}

// The house's adverts are allowed only if each provider has a name and a priority of its own, and the house's comes
// first.
bool ProductPlacementServerConfig::AllowsFennic() const {
    if (!enabled || providers.empty()) return false;
    // A copy is sorted, as this method is const and the block keeps its own order.
    std::vector<Provider> sorted = providers;
    std::ranges::sort(sorted, {}, &Provider::priority);
    for (std::size_t i = 0; i < sorted.size(); ++i) {
        const bool isNameless = sorted[i].provider.find_first_not_of(" \t\n") == std::string::npos;
        // Sorting puts equal priorities side by side, so a look at the previous entry finds them:
        // 0, 1, 1 is refused at the third. A name of nothing but spaces, tabs and line breaks
        // counts as missing.
        if (isNameless || sorted[i].priority < 0 || (i > 0 && sorted[i].priority == sorted[i - 1].priority))
            return false;
    }
    // The lowest number comes first. There is a front entry, because an empty list was refused
    // above.
    return sorted.front().provider == HouseProvider;
}

void ProductPlacementServerConfig::Describe(Fields& field) {
    field("enabled", enabled);
    field("providers", providers);
    field("splash", splash);
    field("banner", banner);
    field("popup", popup);
    field("interstitialAudio", interstitialAudio);
}
void ProductPlacementServerConfig::Provider::Describe(Fields& field) {
    field("provider", provider);
    field("priority", priority);
}
void ProductPlacementServerConfig::Splash::Describe(Fields& field) {
    field("enabled", enabled);
    field("maximumDisplays", maximumDisplays);
    field("revision", revision);
}
void ProductPlacementServerConfig::Switch::Describe(Fields& field) { field("enabled", enabled); }
void ProductPlacementServerConfig::PopUp::Describe(Fields& field) {
    field("enabled", enabled);
    field("showOncePerColdLaunch", showOncePerColdLaunch);
}
