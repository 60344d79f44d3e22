#include "ads/view/house/ProductPlacementServices.h"

#include <fmt/format.h>

#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "kit/Log.h"
#include "kit/ValueType.h"
#include "runtime/templates/Template.h"
#include "ui/menu/MainMenu.h"
#include "ui/menu/MainMenuButtonBoard.h"
#include "ui/menu/MainMenuTasksPriorities.h"

namespace {

bool IsMainMenuUnobstructed() {
    const Ptr<MainMenu> menu = As<MainMenu>(GameManager::Instance()->CurrentPopup());
    return menu && ProductPlacementViewVisibility::IsVisible(GameManager::Instance()->CurrentPopup()->GetNode());
}

}  // namespace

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

void ProductPlacementPopUpController::CreateButton(Node& column) const {
    if (const Ptr<const Template> button = Template::Find("Moldes/ads/ProductPlacementButton")) button->Place(column);
}

PersistentBool ProductPlacementPopUpController::Shown(int creativeId) {
    return PersistentBool(fmt::format("ProductPlacement_Fennic_PopUp_{}_Shown", creativeId));
}

bool ProductPlacementPopUpController::CanShowAutomatically() const {
    const Ptr<const ActiveAd> ad = service.GetActiveAd(AdType::Popup);
    if (!ad || ad->creative.Id < 1 || !IsMainMenuUnobstructed()) return false;
    return service.Policy().popup.showOncePerColdLaunch ? !wasShownThisLaunch : !Shown(ad->creative.Id).Get();
}

void ProductPlacementPopUpController::OpenAutomaticPopUp(MenuTurn turn) {
    hasTakenTurn = true;
    if (CanShowAutomatically() && OpenPopUp("MainMenuPopUp")) turn.End();
}

bool ProductPlacementPopUpController::OpenManualPopUp() {
    if (!service.HasUsablePopUpButtonPair() || !IsMainMenuUnobstructed()) return false;
    service.TellEntryClicked();
    return OpenPopUp("MainMenuManualPopUp");
}

bool ProductPlacementPopUpController::OpenPopUp(std::string_view placementId) {
    bool isOpen = false;
    const auto show = [this, &isOpen](const ActiveAd& ad) {
        const auto onDisplayed = [this, id = ad.creative.Id] {
            Shown(id).Set(true);
            wasShownThisLaunch = true;
        };
        isOpen = bool(GameManager::Instance()->OpenPopup<Popup_ProductPlacement>(ad, Delegate<>(*this, onDisplayed)));
    };
    service.Request(ProductPlacementFormat::PopUp, placementId, true, {*this, show});
    return isOpen;
}

ProductPlacementResult ProductPlacementAudioController::RequestInterstitialAudio() {
    using Lifetime = ProductPlacementInterstitialAudioLifetime;
    const bool mayPlay = service.Policy().interstitialAudio.enabled && !std::exchange(wasAttempted, true);
    if (mayPlay && !Lifetime::CanContinueAudio())
        return {ProductPlacementOutcome::Failure, ProductPlacementFailureReason::InvalidPresentation};
    const auto play = [](const ActiveAd& ad) {
        GameManager::Instance()->CurrentPopup()->GetNode().AddChild("SponsoredSound").AddScript<Lifetime>().Play(ad);
    };
    return service.Request(ProductPlacementFormat::InterstitialAudio, "CallableInterstitialAudio", mayPlay,
                           {service, play});
}

namespace {

void InspectStatus() {
    const ProductPlacementService& service = *ServiceLocator::Find<ProductPlacementServices>().service;
    const ProductPlacementServerConfig& policy = service.Policy();
    std::string status = fmt::format(
        "Product Placement (read-only; no request)\nready={}\nSaved formats: Splash={}, Banner={}, PopUp={}, Audio={}",
        service.IsReady(), policy.splash.enabled, policy.banner.enabled, policy.popup.enabled,
        policy.interstitialAudio.enabled);
    for (const AdType type : {AdType::Splash, AdType::Banner, AdType::Popup, AdType::PopupButton})
        if (const Ptr<const ActiveAd> ad = service.GetActiveAd(type))
            status += fmt::format("\nFennic/{}: creative={}, campaign={}, link usable={}", NameOf(type),
                                  ad->creative.Id, ad->creative.CampaignId, ad->creative.HasUsableLink());
    LogInfo(status);
}

void OpenManualPopUp() {
    LogInfo(ServiceLocator::Find<ProductPlacementServices>().popUp.OpenManualPopUp()
                ? "Existing entry clicked; the production popup flow handles presentation."
                : "No eligible visible entry; no popup request.");
}

void RequestAudio() {
    const ProductPlacementResult result =
        ServiceLocator::Find<ProductPlacementServices>().audio.RequestInterstitialAudio();
    LogInfo(fmt::format("Audio request: {}/{}; attempt consumed, not playback completion.", NameOf(result.Outcome),
                        NameOf(result.FailureReason)));
}

class ProductPlacementDevOptions : public DevelopmentOptionsDefinition {
    void Describe(DevOptions& option) override {
        option.Group("Product Placement", 44);
        option("Inspect Placement Status (read only)", InspectStatus);
        option("Click Visible PopUpButton / Open Manual PopUp", OpenManualPopUp).Closes();
        option("Request Audio (attempt consumed even if skipped/failed)", RequestAudio)
            .Closes()
            .In(DevOptionColor::Yellow);
    }
};
const Named<ProductPlacementDevOptions, DevelopmentOptionsDefinition> named("ProductPlacementDevOptions");

}  // namespace
