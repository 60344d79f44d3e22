#pragma once

#include <map>
#include <string>
#include <vector>

#include "economy/SelectableReward.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/Delegate.h"

// What a payment brings about. It is stored before the player pays and given as one when the payment has come: at
// once, later, or after a restart, when nobody is left who asked for it.
struct Order {
    std::string sku;
    std::vector<SelectableReward> rewards;
    std::vector<StoredValue> values;  // what is so from then on ("step = 2"), never how it changes: it may come twice

    void Describe(Fields& field);
};

namespace Purchase {

// For money. Nobody may be there any more when it is given: what must come of it stands in the order.
void Buy(const Order& order, Delegate<> onGiven);

}  // namespace Purchase

// Keeps orders until they are paid, until there is a shop.
class ShopCenterStandIn : public virtual Service {
  public:
    void Keep(const Order& order, Delegate<> onGiven);
    void OnPaid(std::string_view sku);  // the store says so

  private:
    const PersistentString open{"OpenOrders"};
    std::map<std::string, Delegate<>, std::less<>> waiting;
};
