#pragma once

#include <vector>

#include "runtime/interface/Control.h"
#include "shell/framework/GameState.h"
#include "shell/framework/LocalText.h"

class MapItem_UserSelect;
class PurchaseBalloonController;
class SelectableItemButtonController;

// The looks of an item, to try on the map and to choose from. It stores nothing: whoever opens it does, when the player
// has decided.
class Popup_MapItemSelector : public GameState {
  public:
    // `onSelect` hears of each look that is tapped, and again when it has been bought; `onDecided` once, when it
    // closes: whether the player took the last one.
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
    std::vector<bool> itemsPurchasedCondition;  // whether the player may take each
    Ref<MapItem_UserSelect> currentUserSelector;
    int currentSelectedItemIndex = -1;
    bool isUserInteractionPossible = false;  // once the camera has come to the item
    Delegate<int> onItemSelect;
    Delegate<bool> onFinish;
};

// For items that are held on the map: one choice at a time, in place of the main menu.
namespace MapItemSelectorOpener {

void OpenAndSetup(MapItem_UserSelect& item, bool showCancel, Delegate<int> onSelect, Delegate<bool> onDecided);

}  // namespace MapItemSelectorOpener
