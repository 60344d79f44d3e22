#pragma once

#include <vector>

#include "runtime/interface/Control.h"
#include "shell/framework/GameState.h"
#include "shell/framework/LocalText.h"

class MapItem_UserSelect;
class PurchaseBalloonController;
class SelectableItemButtonController;

// Lets the player try the looks of an item on the map and choose one. It stores nothing: the code that opens it does so
// once the player has decided.
class Popup_MapItemSelector : public GameState {
  public:
    // `onSelect` is called for each look that is tapped, and again when it has been bought. `onDecided` is called once,
    // when the popup closes, and tells whether the player took the last look.
    void Setup(MapItem_UserSelect& item, bool showCancel, Delegate<int> onSelect, Delegate<bool> onDecided);

    void OnConfirmClick(bool confirm);
    void OnSelectableItemButtonClicked(int id);
    void Back() override;
    bool IsUserInteractionPossible() const { return isUserInteractionPossible; }

    void Describe(Fields& field) override;

  private:
    void ShowContents(bool showCancel);
    void ShowOptions();
    void Highlight(int option);
    void PurchaseItemCallback(bool isBought);
    void UpdateKeyHud();

    Ref<Node> allContentsParent;
    Ref<Node> cancelButtonSceneNode;
    Ref<Button> confirmButton;
    Ref<Node> selectablesParent;
    Ref<PurchaseBalloonController> balloonController;
    Ref<LocalText> keyCountText;

    std::vector<Ref<SelectableItemButtonController>> selectableButtons;
    std::vector<bool> itemsPurchasedCondition;  // whether each is free or already bought
    Ref<MapItem_UserSelect> currentUserSelector;
    int currentSelectedItemIndex = -1;       // the look that the item has now
    bool isUserInteractionPossible = false;  // true once the camera has reached the item
    Delegate<int> onItemSelect;
    Delegate<bool> onFinish;
};

// Opens the choice for an item that is held on the map. Only one is open at a time, and the main menu is hidden
// meanwhile.
namespace MapItemSelectorOpener {

void OpenAndSetup(MapItem_UserSelect& item, bool showCancel, Delegate<int> onSelect, Delegate<bool> onDecided);

}  // namespace MapItemSelectorOpener
