#pragma once

#include "map/items/FetchableMapItemElements.h"
#include "map/items/MapItem_Element.h"

class Rig;

// Stands in for an element whose template may have to be downloaded. Until it is loaded, a box lies in its place. Then
// the element comes out of the box, and all later changes are passed on to it.
class MapItem_Element_FetchableLoader : public MapItem_Element {
  public:
    void Setup(const FetchableMapItemElementData& data) { elementData = data; }

    // Finishes as soon as loading has begun or, once the element is loaded, when the element has changed.
    void ShowElementState(int index, Changing changing, Delegate<> onFinish) override;

    void Describe(Fields& field) override;

  private:
    enum class Box { Hidden, Appears, Waits, Opens };
    void OnLoaded();
    void OnFailed();
    void ShowBox();
    void OnBoxAppeared();
    void OpenBox();
    void Instantiate();

    Ref<Rig> loaderPresentationObject;  // the box; its clips: 0 it appears, 2 it wobbles, 3 it opens, 4 it goes
    FetchableMapItemElementData elementData;
    int stateIndex = 0;
    Changing stateChanging = Changing::AtOnce;
    Ref<MapItem_Element> loadedMapItemElement;
    Box box = Box::Hidden;
    bool isLoading = false;  // stays true if it failed
    bool hasAnswer = false;  // loaded or failed
    bool isLoaded = false;
};
