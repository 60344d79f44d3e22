/*
 * Adds developer commands that look at the product placement and start its parts through the same
 * services the game uses. The services may not be registered, so each command asks HouseAdverts
 * first and copes with none. The inspecting commands only write to the log, while the others check
 * that the placement could really appear before they ask for it.
 */
#include <fmt/format.h>

#include "ads/view/house/ProductPlacementServices.h"
#include "devtools/DevelopmentToolManager.h"
#include "kit/EnumNames.h"
#include "map/story/TaskPopupMainMenuController.h"
#include "runtime/scene/Scenes.h"
#include "shell/framework/GameManager.h"

namespace {

// Has is asked before Find, so a missing service comes back as null. Callers must check the result
// before they use it.
Ptr<ProductPlacementServices> HouseAdverts() {
    return ServiceLocator::Has<ProductPlacementServices>() ? &ServiceLocator::Find<ProductPlacementServices>()
                                                           : nullptr;
}

void InspectStatus() {
    LogInfo(HouseAdverts() ? HouseAdverts()->Status()
                           : "Product Placement is not initialized; no initialization requested.");
}

void InspectColdLaunchFlow() {
    InspectStatus();
    LogInfo("Splash and automatic PopUp use their normal cold-launch flow. No replay or reset is performed.");
}

// Only opens the page. The banner then appears in its usual way.
void OpenTasksBanner() {
    // The order matters: the policy and the ad are only read once the services are known to exist.
    // A banner needs both an enabled policy and an active ad.
    const bool isEligible = HouseAdverts() && HouseAdverts()->service->Policy().banner.enabled &&
                            HouseAdverts()->service->GetActiveAd(AdType::Banner);
    if (!isEligible) return;
    // Null if no popup is open or if it is of another kind. An open tasks popup is used again;
    // otherwise the main menu has to be free of anything in front of it.
    const Ptr<Popup_Tasks> open = As<Popup_Tasks>(GameManager::Instance()->CurrentPopup());
    if (!open && !ProductPlacementPopUpController::IsMainMenuUnobstructed()) return;
    // Opening may fail and give null, and then no page is turned.
    if (const Ptr<Popup_Tasks> tasks = open ? open : TaskPopupOpener::TryOpenTaskPopup())
        tasks->OpenPage(TasksPage::Tasks);
}

void OpenManualPopUp() {
    if (!HouseAdverts()) return;
    const auto entry = Scenes::Find<ProductPlacementMainMenuButtonPresenter>();
    // The button has to be in the scene and also visible, so that the command can do no more than
    // a player could.
    const bool isSeen = entry && ProductPlacementViewVisibility::IsVisible(entry->GetNode());
    // The popup is only asked for if the button is seen. An unseen button and a refused request
    // give the same message.
    LogInfo(isSeen && HouseAdverts()->popUp.OpenManualPopUp()
                ? "Existing entry clicked; the production popup flow handles presentation."
                : "No eligible visible entry; no popup request.");
}

// The sound stops when the panel is opened again.
void RequestAudio() {
    // Leaves before the request if audio is not eligible, so such a call uses up no attempt.
    if (!HouseAdverts() || !HouseAdverts()->audio.IsEligible()) return;
    if (const Ptr<DevelopmentToolManager> tools = Scenes::Find<DevelopmentToolManager>())
        tools->onToolsPanelOpened.Add({*tools, ProductPlacementAudioController::Stop});
    // The result tells how the request went, not whether the sound was played to its end.
    const ProductPlacementResult result = HouseAdverts()->audio.RequestInterstitialAudio();
    LogInfo(fmt::format("Audio request: {}/{}; attempt consumed, not playback completion.", NameOf(result.Outcome),
                        NameOf(result.FailureReason)));
}

class ProductPlacementDevOptions : public DevelopmentOptionsDefinition {
    void Describe(DevOptions& option) override {
        option.Group("Product Placement", 44);
        option("Inspect Placement Status (read only)", InspectStatus);
        option("Inspect Splash / Automatic PopUp Cold-Launch Flow", InspectColdLaunchFlow);
        option("Open Tasks Banner Host", OpenTasksBanner).Closes();
        option("Click Visible PopUpButton / Open Manual PopUp", OpenManualPopUp).Closes();
        option("Request Audio (attempt consumed even if skipped/failed)", RequestAudio)
            .Closes()
            .In(DevOptionColor::Yellow);
    }
};
const Named<ProductPlacementDevOptions, DevelopmentOptionsDefinition> named("ProductPlacementDevOptions");

}  // namespace
