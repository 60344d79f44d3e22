#pragma once

#include <string>
#include <vector>

#include "foundation/base/Completion.h"
#include "foundation/base/EventManager.h"
#include "foundation/platform/Base.h"
#include "foundation/platform/ResourceAssets.h"
#include "map/Changing.h"
#include "map/items/FetchableMapItemElements.h"
#include "runtime/interface/Pointer.h"

class MapItem_State_Related;

// The player has chosen the look of an item, in a story or later, and it is stored.
struct LookChosenEvent : GameEvent {};

// An item whose look the player chooses. Option -1 hides it. The authored options come first, then the downloaded ones.
class MapItem_UserSelect : public Base {
  public:
    // Shows the stored option. Called once, when the map opens, after all state items.
    virtual void Init() = 0;
    // `onFinish` is called once, when the change is done. The option is not stored.
    virtual void ShowElement(int option, Changing changing, Delegate<> onFinish = {}) = 0;
    virtual void Save(int option) = 0;

    // These hide the item for a while and show it again with the same look.
    virtual void Hide() {}
    virtual void UnHide() {}

    virtual int TotalItems() const { return TotalNormalItems(); }
    int TotalNormalItems() const { return int(iconResourceSprites.size()); }
    virtual Ptr<const FetchableMapItemElementData> TryGetFetchableElementData(int option) const { return nullptr; }
    bool IsFetchableElement(int option) const { return option >= TotalNormalItems(); }
    const std::string& IconOf(int itemIndex) const {
        return iconResourceSprites.at(std::size_t(itemIndex)).resourcePath;
    }
    int GetItemId() const { return itemId; }

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    int itemId = 0;
    std::vector<ResourceSpriteAsset> iconResourceSprites;
};

// An item with a look for each option. Holding a finger on it opens the choice.
class MapItem_UserSelect_Single : public MapItem_UserSelect, public PressHandler {
  public:
    void Init() override;
    void ShowElement(int option, Changing changing, Delegate<> onFinish = {}) override;
    void Save(int option) override;
    void Hide() override;
    void UnHide() override;

    int TotalItems() const override { return TotalNormalItems() + int(fetchableElementsData.size()); }
    Ptr<const FetchableMapItemElementData> TryGetFetchableElementData(int option) const override;
    void UpdateFetchableMapItemElementsData();
    const std::vector<int>& Costs() const { return costs; }  // in keys; options beyond the end of the list are free

    void OnPress(const PointerEvent& event) override;
    void OnLeave(const PointerEvent& event) override;
    void OnRelease(const PointerEvent& event) override;

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    std::vector<Ref<MapItem_UserSelect_Single>> Followers() const;
    std::vector<Ref<MapItem_State_Related>> RelatedStates() const;
    Ptr<MapItem_Element> MakeElement(int option);
    void ShowStored();
    Ptr<MapItem_Element> Shown() const;
    Routine AwaitLongPress(Vector2 position, int press);
    void OpenSelector();
    void OnOptionChosen(int option);
    void OnDecided(bool isConfirmed);
    void ShowPointer(Vector2 position);
    void HidePointer();
    void Bounce();

    std::vector<int> costs;
    std::vector<Ref<MapItem_Element>> mapItem_Elements;
    std::vector<std::string> mapItem_ElementsPaths;  // templates of elements that exist only while they are shown
    Ref<MapItem_State_Related> myRelatedState;       // these two change their look with the chosen option
    Ref<MapItem_State_Related> myRelatedState2;
    Ref<MapItem_UserSelect_Single> myRelatedUserSelect;  // these take the same option
    std::vector<Ref<MapItem_UserSelect_Single>> myRelatedUserSelects;
    bool canBounce = true;

    std::vector<FetchableMapItemElementData> fetchableElementsData;
    Ref<MapItem_Element> currentElement;  // made for the option that is shown
    int lastSelectedItem = -1;            // shown last
    int presses = 0;                      // counted, so that an earlier press does not open the choice
    bool holding = false;
    bool haveParent = false;  // takes its option from another item
};

// Several items that take one option together.
class MapItem_UserSelect_Group : public MapItem_UserSelect {
  public:
    void Init() override;
    void ShowElement(int option, Changing changing, Delegate<> onFinish = {}) override;
    void Save(int option) override;
    void Describe(Fields& field) override;

  private:
    std::vector<Ref<MapItem_UserSelect_Single>> mapItem_UserSelect_Singles;
};
