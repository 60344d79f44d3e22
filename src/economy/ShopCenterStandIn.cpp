#include "economy/ShopCenterStandIn.h"

#include <algorithm>
#include <utility>

#include "foundation/base/KeyValueStore.h"
#include "kit/Json.h"
#include "kit/ValueType.h"

void Order::Describe(Fields& field) {
    field("sku", sku);
    field("rewards", rewards);
    field("values", values);
}

void Purchase::Buy(const Order& order, Delegate<> onGiven) {
    ServiceLocator::Find<ShopCenterStandIn>().Keep(order, std::move(onGiven));
}

void ShopCenterStandIn::Keep(const Order& order, Delegate<> onGiven) {
    std::vector<Order> orders;
    FromJson(open.Get("[]"), orders);
    std::erase_if(orders, [&](const Order& other) { return other.sku == order.sku; });
    orders.push_back(order);
    open.Set(ToJson(orders));
    waiting[order.sku] = std::move(onGiven);
}

void ShopCenterStandIn::OnPaid(std::string_view sku) {
    std::vector<Order> orders;
    FromJson(open.Get("[]"), orders);
    const auto paid = std::ranges::find(orders, sku, &Order::sku);
    if (paid == orders.end()) return;
    const Order order = std::move(*paid);
    orders.erase(paid);
    ServiceLocator::Find<KeyValueStore>().Together([&] {
        for (const SelectableReward& reward : order.rewards) reward.GetReward()->Apply();
        for (const StoredValue& value : order.values) value.Write();
        open.Set(ToJson(orders));
    });
    if (const auto asked = waiting.extract(order.sku)) asked.mapped()();
}
