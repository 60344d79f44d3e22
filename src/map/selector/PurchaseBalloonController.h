#pragma once

#include "foundation/platform/Base.h"
#include "kit/Delegate.h"
#include "shell/framework/LocalText.h"

class MapItem_UserSelect_Single;

// Shows the price of a look that the player does not have yet, above the look's button.
class PurchaseBalloonController : public Base {
  public:
    // `onPurchase` is called after each attempt and tells whether the look was bought.
    void Open(const Node& above, const MapItem_UserSelect_Single& item, int itemIndex, Delegate<bool> onPurchase);
    void Close() { balloonObject->SetActive(false); }

    void Purchase();
    void Describe(Fields& field) override;

  private:
    Ref<Node> balloonObject;
    Ref<LocalText> itemCostText;
    Ref<const MapItem_UserSelect_Single> selectedUserSelect;
    int selectedItemIndex = 0;
    Delegate<bool> onPurchaseResult;
};
