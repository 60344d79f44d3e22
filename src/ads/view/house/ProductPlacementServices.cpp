/*
 * Runs the house's popup and its sound on top of ProductPlacementService, and writes a status text
 * for developers. The popup has two ways in, a task of the main menu and a button. Both end in
 * OpenPopUp, which opens it from within Request. The sound goes through Request too, behind a flag
 * that its first enabled request uses up. What was shown is kept in flags for this run and in a
 * stored mark for each creative.
 */
#include "ads/view/house/ProductPlacementServices.h"

#include <fmt/format.h>

#include "kit/ValueType.h"
#include "runtime/scene/Scenes.h"
#include "runtime/sound/Sounds.h"
#include "runtime/templates/Template.h"
#include "server/ServerConfigManager.h"
#include "shell/framework/MusicManager.h"
#include "ui/menu/MainMenu.h"
#include "ui/menu/MainMenuButtonBoard.h"
#include "ui/menu/MainMenuTasksPriorities.h"

namespace {

std::string TrueOrFalse(bool value) { return ToText(AnalyticsValue(value)); }

}  // namespace

// True only while the main menu is itself the current popup and its node is visible, so another
// popup over the menu makes it false. `menu` is tested first, which keeps the second call from
// using a popup that is not there.
bool ProductPlacementPopUpController::IsMainMenuUnobstructed() {
    const Ptr<MainMenu> menu = As<MainMenu>(GameManager::Instance()->CurrentPopup());
    return menu && ProductPlacementViewVisibility::IsVisible(GameManager::Instance()->CurrentPopup()->GetNode());
}

// With the popup disabled there is no task at all. Otherwise its question answers yes until
// OpenAutomaticPopUp has set hasTakenTurn.
ProductPlacementPopUpController::ProductPlacementPopUpController(const ProductPlacementService& service)
    : service(service) {
    if (!service.Policy().popup.enabled) return;
    task.emplace(
        MainMenuTasksPriorities::ProductPlacementPopUpTask, Question<bool>(*this, [this] { return !hasTakenTurn; }),
        Delegate<MenuTurn>(*this, &ProductPlacementPopUpController::OpenAutomaticPopUp), "ProductPlacement_PopUp");
}

void ProductPlacementPopUpController::RegisterMainMenuButton() {
    if (service.Policy().popup.enabled)
        ServiceLocator::Find<MainMenuButtonBoard>().RegisterButton(
            "ProductPlacement_PopUpButton", MainMenuButtonsSettings::ProductPlacement,
            {*this, [this](Node& column) { CreateButton(column); }});
}

// If the template cannot be found, the column is left as it is.
void ProductPlacementPopUpController::CreateButton(Node& column) const {
    if (const Ptr<const Template> button = Template::Find("Moldes/ads/ProductPlacementButton")) button->Place(column);
}

// Each creative has a mark of its own, so a new advert starts as unseen: creative 12 uses
// "ProductPlacement_Fennic_PopUp_12_Shown".
PersistentBool ProductPlacementPopUpController::Shown(int creativeId) {
    return PersistentBool(fmt::format("ProductPlacement_Fennic_PopUp_{}_Shown", creativeId));
}

// With showOncePerColdLaunch the stored marks are ignored, and a creative seen yesterday is due
// again today. Without it, a creative that was displayed once is not due in later runs either. A
// popup opened by the button counts in both cases.
bool ProductPlacementPopUpController::IsDue(int creativeId) const {
    return service.Policy().popup.showOncePerColdLaunch ? !wasShownThisLaunch : !Shown(creativeId).Get();
}

bool ProductPlacementPopUpController::CanShowAutomatically() const {
    const Ptr<const ActiveAd> ad = service.GetActiveAd(AdType::Popup);
    return ad && ad->creative.Id > 0 && IsMainMenuUnobstructed() && IsDue(ad->creative.Id);
}

void ProductPlacementPopUpController::OpenAutomaticPopUp(MenuTurn turn) {
    // Set before the checks, so a turn that comes while the menu is covered or the advert is not
    // ready is used up as well.
    hasTakenTurn = true;
    if (CanShowAutomatically() && OpenPopUp("MainMenuPopUp")) turn.End();
}

bool ProductPlacementPopUpController::OpenManualPopUp() {
    // Both checks come before the click is told, so a touch that cannot lead to a popup sends no
    // event. IsDue is not asked here: the button opens a popup that has been seen before, too.
    if (!service.HasUsablePopUpButtonPair() || !IsMainMenuUnobstructed()) return false;
    service.TellEntryClicked();
    return OpenPopUp("MainMenuManualPopUp");
}

// `show` writes into the local isOpen by reference. That works because Request calls it before
// returning; it must not be kept for later. If no advert is found, `show` is not called and isOpen
// stays false.
bool ProductPlacementPopUpController::OpenPopUp(std::string_view placementId) {
    bool isOpen = false;
    const auto show = [this, &isOpen](const ActiveAd& ad) {
        // The marks are left to the popup's callback, so that opening alone does not use up the
        // creative. The id is copied, as the reference `ad` cannot be relied on once `show` has
        // returned.
        const auto onDisplayed = [this, id = ad.creative.Id] {
            Shown(id).Set(true);
            wasShownThisLaunch = true;
        };
        isOpen = bool(GameManager::Instance()->OpenPopup<Popup_ProductPlacement>(ad, Delegate<>(*this, onDisplayed)));
        return isOpen;
    };
    service.Request(ProductPlacementFormat::PopUp, placementId, true, {*this, show});
    return isOpen;
}

// Only looks: unlike RequestInterstitialAudio, it leaves the attempt unused.
bool ProductPlacementAudioController::IsEligible() const {
    return service.Policy().interstitialAudio.enabled && !wasAttempted &&
           service.GetActiveAd(AdType::InterstitialSound) &&
           ProductPlacementInterstitialAudioLifetime::CanContinueAudio();
}

ProductPlacementResult ProductPlacementAudioController::RequestInterstitialAudio() {
    using Lifetime = ProductPlacementInterstitialAudioLifetime;
    // While the format is disabled, && skips the exchange and the attempt is kept. Otherwise it is
    // spent whatever follows: a first request before the adverts are ready ends as Failure with
    // NotReady, and a second one as Disabled.
    const bool mayPlay = service.Policy().interstitialAudio.enabled && !std::exchange(wasAttempted, true);
    const auto play = [](const ActiveAd& ad) {
        // Asked at the moment of playing, as the caller may not have asked IsEligible. A no here
        // becomes InvalidPresentation.
        if (!Lifetime::CanContinueAudio()) return false;
        GameManager::Instance()->CurrentPopup()->GetNode().AddChild("SponsoredSound").AddScript<Lifetime>().Play(ad);
        return true;
    };
    // This controller is not a Living, as the popup's is, so the service is handed over as the
    // owner. `play` captures nothing from either.
    return service.Request(ProductPlacementFormat::InterstitialAudio, "CallableInterstitialAudio", mayPlay,
                           {service, play});
}

// --- For developers

std::string ProductPlacementPopUpController::Status() const {
    std::string status =
        fmt::format("PopUp prepared={}, task turn={}", TrueOrFalse(bool(task)), TrueOrFalse(hasTakenTurn));
    for (const AdType type : {AdType::Splash, AdType::Banner, AdType::Popup, AdType::PopupButton}) {
        const Ptr<const ActiveAd> ad = service.GetActiveAd(type);
        // The conditional makes a copy, and the reference keeps that copy alive until the end of
        // this round. Without an advert it is a default creative, so the line can be written all
        // the same.
        const Creative& creative = ad ? ad->creative : Creative();
        status += fmt::format("\nFennic/{}: creative={}, campaign={}, usable image={}, link usable={}", NameOf(type),
                              creative.Id, ad ? std::to_string(creative.CampaignId) : "", TrueOrFalse(bool(ad)),
                              TrueOrFalse(creative.HasUsableLink()));
        // Stored marks exist for popups only, so the other types have no history to print.
        if (type == AdType::Popup && creative.Id > 0)
            status += fmt::format("\nPopUp current creative: shown history={}, automatic history eligibility={}",
                                  TrueOrFalse(Shown(creative.Id).Get()), TrueOrFalse(IsDue(creative.Id)));
    }
    return status + fmt::format("\nmenu context={}, usable paired entry inventory={}",
                                TrueOrFalse(IsMainMenuUnobstructed()), TrueOrFalse(service.HasUsablePopUpButtonPair()));
}

// Finds a running sound through its script in the scene, as the controller keeps no pointer to it.
// Without one, the source's volume is left empty and `playing` is False.
std::string ProductPlacementAudioController::Status() const {
    const Ptr<const ActiveAd> ad = service.GetActiveAd(AdType::InterstitialSound);
    const auto playing = Scenes::Find<ProductPlacementInterstitialAudioLifetime>();
    const Ptr<const SoundSource> source = playing ? playing->GetNode().Get<SoundSource>() : nullptr;
    const Ptr<const MusicManager> music = Scenes::Find<MusicManager>();
    return fmt::format(
        "Audio enabled={}, creative={}, campaign={}, usable clip={}\n"
        "Audio attempted={} (an API request consumes the cold-launch attempt even if skipped/failed), source bound={}, "
        "source usable={}, playing={}, SFX on={}, source volume={}, listener volume={}, listener paused={}, "
        "conflict={}",
        TrueOrFalse(service.Policy().interstitialAudio.enabled), ad ? std::to_string(ad->creative.Id) : "",
        ad ? std::to_string(ad->creative.CampaignId) : "", TrueOrFalse(bool(ad)), TrueOrFalse(wasAttempted),
        TrueOrFalse(bool(source)), TrueOrFalse(bool(source)), TrueOrFalse(source && source->IsPlaying()),
        music ? TrueOrFalse(music->IsFxOn()) : "", source ? fmt::to_string(source->Volume()) : "",
        Sounds::EffectVolume(), TrueOrFalse(Sounds::AreEffectsPaused()),
        TrueOrFalse(ProductPlacementInterstitialAudioLifetime::HasConflict()));
}

// Ends the sound by destroying the node that was added for it. The attempt stays spent, so the
// sound cannot be requested again in this run.
void ProductPlacementAudioController::Stop() {
    if (const auto playing = Scenes::Find<ProductPlacementInterstitialAudioLifetime>()) playing->GetNode().Destroy();
}

std::string ProductPlacementServices::Status() {
    const ProductPlacementServerConfig& policy = service->Policy();
    // Read anew, because the policy of this run has been fixed since the start and the block may
    // have changed. It has not gone through ReadPolicy: its formats can read True although its
    // providers are refused, which is why that permission is printed separately.
    const auto saved = ServerConfig::Block<ProductPlacementServerConfig>("productPlacement");
    return fmt::format(
        "Product Placement (read-only; no request)\n"
        "Initialized=True, disposed=False, ready={}, activated={}\n"
        "Saved available={}, Fennic permitted={}, cold Fennic permitted={}\n"
        "Saved formats: Splash={}, Banner={}, PopUp={}, Audio={}\n"
        "Banner enabled={}, PopUp once per cold launch={}\n{}\n{}\n{}\n"
        "Success is request acceptance, not rendered/audible/completed playback. Splash and automatic PopUp use normal "
        "cold-launch paths.\n"
        "Empty diagnostic fields mean unavailable/not prepared. No raw revision, URL, config or credential payload is "
        "printed.",
        TrueOrFalse(service->IsReady()), TrueOrFalse(service->IsActivated()),
        TrueOrFalse(ServiceLocator::Find<ServerConfigManager>().IsPlayerGotAtLeastOneServerData()),
        TrueOrFalse(saved.AllowsFennic()), TrueOrFalse(policy.AllowsFennic()), TrueOrFalse(saved.splash.enabled),
        TrueOrFalse(saved.banner.enabled), TrueOrFalse(saved.popup.enabled),
        TrueOrFalse(saved.interstitialAudio.enabled), TrueOrFalse(policy.banner.enabled),
        TrueOrFalse(policy.popup.showOncePerColdLaunch), splash.Status(saved.splash), popUp.Status(), audio.Status());
}
