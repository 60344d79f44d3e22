#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <vector>

// Whatever can be attached to an entity.
class Component {
  public:
    virtual ~Component() = default;
};

// The classes of an entity's components, in order. Entities with the same classes share one layout. It remembers which
// component answers for a type, so that nobody has to search again.
class ComponentLayout {
  public:
    static constexpr std::int32_t None = -1;     // no component is of this type
    static constexpr std::int32_t Unknown = -2;  // nobody has searched for it yet

    struct Place {
        std::int32_t index = Unknown;
        std::int32_t offset = 0;  // from the component to its base of the wanted type
    };

    static ComponentLayout& Empty();
    ComponentLayout& With(const Component& next);  // for entities that also have this one, as their last

    Place Find(std::size_t key) const { return key < places.size() ? places[key] : Place(); }
    void Remember(std::size_t key, std::int32_t index, std::ptrdiff_t offset);

  private:
    struct Extension {
        const void* vtable;  // of the added component
        std::unique_ptr<ComponentLayout> layout;
    };

    std::vector<Place> places;  // by the key of the type
    std::vector<Extension> extensions;
};

std::size_t NewComponentKey();

// Gives each type that is asked for a small number of its own.
template <class T>
std::size_t ComponentKey() {
    static const std::size_t key = NewComponentKey();
    return key;
}
