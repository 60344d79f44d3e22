/*
 * Shows one balloon that is moved to whichever locked look was tapped, and passes the purchase on.
 * Open remembers the item, the option and the callback; Purchase tries to buy exactly that option
 * and reports success or failure. Closing is left to the caller.
 */
#include "map/selector/PurchaseBalloonController.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "map/items/MapItem_UserSelect.h"
#include "map/selector/MapItemPurchaseManager.h"

const Named<PurchaseBalloonController, Base> named("PurchaseBalloonController");

void PurchaseBalloonController::Open(const Node& above, const MapItem_UserSelect_Single& item, int itemIndex,
                                     Delegate<bool> onPurchase) {
    selectedUserSelect = item;
    selectedItemIndex = itemIndex;
    onPurchaseResult = std::move(onPurchase);
    balloonObject->SetActive(true);
    const Vector3 place = balloonObject->WorldPosition();
    // Only x follows the button: above x = 3, a balloon at (0, 5, 1) moves to (3, 5, 1).
    balloonObject->SetWorldPosition({above.WorldPosition().x, place.y, place.z});
    itemCostText->SetText(std::to_string(item.Costs().at(std::size_t(itemIndex))));
}

void PurchaseBalloonController::Purchase() {
    if (!selectedUserSelect) return;
    onPurchaseResult(
        ServiceLocator::Find<MapItemPurchaseManager>().TryPurchaseItem(*selectedUserSelect, selectedItemIndex));
}

void PurchaseBalloonController::Describe(Fields& field) {
    Base::Describe(field);
    field("balloonObject", balloonObject);
    field("itemCostText", itemCostText);
    field.Call("Purchase", &PurchaseBalloonController::Purchase);
}
