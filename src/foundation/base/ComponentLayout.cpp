#include "foundation/base/ComponentLayout.h"

#include <cstring>

ComponentLayout& ComponentLayout::Empty() {
    static ComponentLayout empty;
    return empty;
}

ComponentLayout& ComponentLayout::With(const Component& next) {
    const void* vtable;
    std::memcpy(&vtable, static_cast<const void*>(&next), sizeof vtable);
    for (const Longer& known : longer)
        if (known.vtable == vtable) return *known.layout;
    return *longer.emplace_back(vtable, std::make_unique<ComponentLayout>()).layout;
}

void ComponentLayout::Remember(std::size_t key, std::int32_t index, std::ptrdiff_t offset) {
    if (key >= places.size()) places.resize(key + 1);
    places[key] = {index, static_cast<std::int32_t>(offset)};
}

std::size_t NewComponentKey() {
    static std::size_t last = 0;
    return last++;
}
