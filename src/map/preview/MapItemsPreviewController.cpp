/*
 * Runs a preview as a chain of callbacks: remember the player's map, hide the popups, change the
 * map if needed, move the camera, swap the items for their previewed looks, and reveal the popup
 * after a delay. Closing the popup runs the way back. The remembered map and the two lists of
 * items are the state that links both halves, so they are reset at the start of each preview.
 */
#include "map/preview/MapItemsPreviewController.h"

#include "foundation/base/TimeScheduler.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "map/MapManager.h"
#include "map/State_Map.h"
#include "map/camera/MapCameraController.h"
#include "map/items/MapItemManager.h"
#include "map/items/MapItem_Element.h"
#include "map/items/MapItem_UserSelect.h"
#include "shell/framework/GameManager.h"
#include "ui/popups/Popup_TouchDisabler.h"
#include "ui/transitions/GameTransitionManager.h"

const Named<Popup_MapItemPreview, GameState> named("Popup_MapItemPreview");

namespace {

constexpr float PopupDelay = 1;  // seconds in which the looks are shown without the popup

}  // namespace

void FetchableUserSelectMapItemPreviewData::Describe(Fields& field) {
    field("itemId", itemId);
    field("fetchableItemElementData", fetchableItemElementData);
}

void MapItemsPreviewRequest::Describe(Fields& field) {
    field("previewAfterCameraMove", previewAfterCameraMove);
    field("mapId", mapId);
    field("fetchableSingleUserSelectsPreviewData", fetchableSingleUserSelectsPreviewData);
    field("cameraZoom", cameraZoom);
    field("cameraPosition", cameraPosition);
}

// The blocker is a second popup with a life of its own, so its reference is kept for OnDestroyed
// to close it.
void Popup_MapItemPreview::Start() { touchDisabler = GameManager::Instance()->OpenPopup<Popup_TouchDisabler>().Get(); }

void Popup_MapItemPreview::OnDestroyed() {
    if (touchDisabler) touchDisabler->Close();
}

void MapItemsPreviewController::PreviewMapItems(const MapItemsPreviewRequest& request,
                                                Popup_MapItemPreview& previewPopup, Delegate<> onFinished) {
    hiddenUserSelectMapItems.clear();
    mapItemElementsInPreview.clear();
    // Must be read before ChangeMap, since closing compares the map of that moment with this one
    // to choose how to go back.
    playerSelectedMapId = Maps().CurrentMapId();
    GameManager::Instance()->SetActiveAllPopups(false);
    previewPopup.OnCloseEvent.Add({*this, [this, onFinished] { OnClosePreviewPopup(onFinished); }});
    // The request is captured by value because this may run after the map transition, when the
    // caller's reference may no longer be valid.
    const auto present = [this, request, popup = Ref<Popup_MapItemPreview>(previewPopup)] { Present(request, popup); };
    if (request.mapId == playerSelectedMapId) return present();
    ChangeMap(request.mapId, {*this, present});
}

void MapItemsPreviewController::ChangeMap(const std::string& mapId, Delegate<> onFinished) const {
    Transitions().GoToMap<CloudTransitionEffect>(mapId, true, std::move(onFinished));
}

void MapItemsPreviewController::Present(const MapItemsPreviewRequest& request,
                                        const Ref<Popup_MapItemPreview>& previewPopup) {
    MapCameraController& camera = Maps().CurrentMap()->GetCameraController();
    // The player gets control back in OnClosePreviewPopup, so he cannot steer away while the
    // camera moves or the looks are shown.
    camera.canUserControlCamera = false;
    // The flag is tested here and again on arrival, with opposite sense, so the elements are
    // created once per request.
    if (!request.previewAfterCameraMove) PreviewElements(request);
    const auto onArrived = [this, request, previewPopup] {
        if (request.previewAfterCameraMove) PreviewElements(request);
        const auto show = [previewPopup] {
            // The popup may be gone by the time the delay has passed, so the reference is tested
            // first.
            if (previewPopup) previewPopup->SetVisible(true);
        };
        ServiceLocator::Find<TimeScheduler>().Schedule(PopupDelay, {*this, show});
    };
    camera.Focus(request.cameraPosition, request.cameraZoom, {*this, onArrived});
}

void MapItemsPreviewController::PreviewElements(const MapItemsPreviewRequest& request) {
    MapItemManager& items = MapItems();
    for (const FetchableUserSelectMapItemPreviewData& shown : request.fetchableSingleUserSelectsPreviewData) {
        const Ptr<MapItem_UserSelect> item = items.GetUserSelectItemFromCurrentMap(shown.itemId);
        if (!item) continue;
        // Stored before the element is created, so that the item is shown again at the end even if
        // no element comes of it.
        hiddenUserSelectMapItems.push_back(*item);
        item->Hide();
        const Ptr<MapItem_Element> element =
            items.FetchableElements().CreateFetchableMapItemWithLoader(item->GetNode(), shown.fetchableItemElementData);
        if (!element) continue;
        mapItemElementsInPreview.push_back(*element);
        element->ShowElementState(1, Changing::Animated);
    }
}

// Undoes PreviewElements: the real items come back and the nodes made for the preview are
// destroyed. References that are null by now are skipped. The lists keep their entries until the
// next preview clears them.
void MapItemsPreviewController::FinishPreview() {
    for (const Ref<MapItem_UserSelect>& item : hiddenUserSelectMapItems)
        if (item) item->UnHide();
    for (const Ref<MapItem_Element>& element : mapItemElementsInPreview)
        if (element) element->GetNode().Destroy();
}

void MapItemsPreviewController::OnClosePreviewPopup(const Delegate<>& onFinished) {
    // Outside a map only the callback runs; items, camera and popups are left alone.
    if (!Maps().IsInMap()) return onFinished();
    // The swapped items can be restored in place only if the preview was on the player's own map.
    // Otherwise he is taken back to that map, and the previewed one is not restored item by item.
    if (playerSelectedMapId == Maps().CurrentMapId())
        FinishPreview();
    else
        ChangeMap(playerSelectedMapId, {});
    Maps().CurrentMap()->GetCameraController().canUserControlCamera = true;
    GameManager::Instance()->SetActiveAllPopups(true);
    onFinished();
}
