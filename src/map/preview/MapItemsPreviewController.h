#pragma once

#include <string>
#include <vector>

#include "map/items/FetchableMapItemElements.h"
#include "runtime/Math.h"
#include "shell/framework/GameState.h"

class MapItem_Element;
class MapItem_UserSelect;
class Popup_TouchDisabler;

struct FetchableUserSelectMapItemPreviewData {
    int itemId = 0;
    FetchableMapItemElementData fetchableItemElementData;

    void Describe(Fields& field);
};

// Looks that the player does not have yet, and where the camera goes to show them.
struct MapItemsPreviewRequest {
    bool previewAfterCameraMove = false;  // the looks appear only once the camera has arrived
    std::string mapId;
    std::vector<FetchableUserSelectMapItemPreviewData> fetchableSingleUserSelectsPreviewData;
    float cameraZoom = 0;
    Vector2 cameraPosition;

    void Describe(Fields& field);
};

// Tells about the looks while they are shown. The map takes no touches meanwhile.
class Popup_MapItemPreview : public GameState {
  protected:
    void Start() override;
    void OnDestroyed() override;

  private:
    Ref<GameState> touchDisabler;
};

// Shows items on the map as they could look, and restores them when the popup closes. It stores nothing.
class MapItemsPreviewController : public virtual Living {
  public:
    // `previewPopup` is already open. It is hidden with the other popups until the camera has arrived.
    void PreviewMapItems(const MapItemsPreviewRequest& request, Popup_MapItemPreview& previewPopup,
                         Delegate<> onFinished);

  private:
    void Present(const MapItemsPreviewRequest& request, const Ref<Popup_MapItemPreview>& previewPopup);
    void PreviewElements(const MapItemsPreviewRequest& request);
    void OnClosePreviewPopup(const Delegate<>& onFinished);
    void FinishPreview();
    void ChangeMap(const std::string& mapId, Delegate<> onFinished) const;

    std::vector<Ref<MapItem_UserSelect>> hiddenUserSelectMapItems;
    std::vector<Ref<MapItem_Element>> mapItemElementsInPreview;
    std::string playerSelectedMapId;  // the map where he was before
};
