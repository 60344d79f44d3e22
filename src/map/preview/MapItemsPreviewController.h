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
    bool previewAfterCameraMove = false;  // they appear when the camera has come
    std::string mapId;
    std::vector<FetchableUserSelectMapItemPreviewData> fetchableSingleUserSelectsPreviewData;
    float cameraZoom = 0;
    Vector2 cameraPosition;

    void Describe(Fields& field);
};

// What is said of the looks while they are shown. The map takes no touches meanwhile.
class Popup_MapItemPreview : public GameState {
  protected:
    void Start() override;
    void OnDestroyed() override;

  private:
    Ref<GameState> touchDisabler;
};

// Shows items on the map as they could look, and puts all back when the popup closes. It stores nothing.
class MapItemsPreviewController : public virtual Living {
  public:
    // The popup is open already; it hides with the others until the camera has come.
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
    std::string playerSelectedMapId;  // where he was
};
