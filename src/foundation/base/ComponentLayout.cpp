#include "foundation/base/ComponentLayout.h"

#include <cstring>

ComponentLayout& ComponentLayout::Empty() {
    static ComponentLayout empty;
    return empty;
}

ComponentLayout& ComponentLayout::With(const Component& next) {
    // An object begins with a pointer to its table of virtual functions. All objects of a class have the same one.
    const void* vtable;
    std::memcpy(&vtable, static_cast<const void*>(&next), sizeof vtable);
    for (const Extension& known : extensions)
        if (known.vtable == vtable) return *known.layout;
    return *extensions.emplace_back(vtable, std::make_unique<ComponentLayout>()).layout;
}

void ComponentLayout::Remember(std::size_t key, std::int32_t index, std::ptrdiff_t offset) {
    if (key >= places.size()) places.resize(key + 1);
    places[key] = {index, static_cast<std::int32_t>(offset)};
}

std::size_t NewComponentKey() {
    static std::size_t last = 0;
    return last++;
}
