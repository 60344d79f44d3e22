#include "foundation/base/ComponentSystem.h"

#include <algorithm>
#include <stdexcept>
#include <typeinfo>

namespace {

constexpr std::uint32_t UsualCapacity = 13;  // as many as a tile ever carries, so that it allocates only once

}  // namespace

void BasicEntity::AddComponents(std::span<Component* const> added) {
    const std::uint32_t newCount = count + added.size();
    if (newCount > capacity) {
        capacity = std::max({UsualCapacity, newCount, capacity * 2});
        auto larger = std::make_shared<Component*[]>(capacity);
        std::copy_n(items.get(), count, larger.get());
        items = std::move(larger);
    }
    // These places lie behind the end of every snapshot, so that no snapshot shows them.
    std::copy(added.begin(), added.end(), items.get() + count);
    count = newCount;
    for (const Component* component : added) layout = &layout->With(*component);
    OnComponentsChanged();
}

void BasicEntity::ReplaceComponent(Component& component) {
    for (std::uint32_t i = 0; i < count; ++i) {
        const Component& own = *items[i];
        if (typeid(own) != typeid(component)) continue;
        auto changed = std::make_shared<Component*[]>(capacity);
        std::copy_n(items.get(), count, changed.get());
        items = std::move(changed);
        items[i] = &component;
        OnComponentsChanged();
        return;
    }
}

Component& BasicEntity::At(std::size_t index) const {
    if (index >= count) throw std::out_of_range("An entity has no component at this place");
    return *items[index];
}
