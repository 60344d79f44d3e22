#pragma once

#include <cstddef>
#include <cstdint>
#include <initializer_list>
#include <memory>
#include <span>
#include <vector>

#include "foundation/base/ComponentLayout.h"
#include "kit/As.h"
#include "kit/Living.h"
#include "kit/Ptr.h"

// The components that an entity had when it was asked. It does not show later changes, and may outlive the entity.
class Components {
  public:
    Components() = default;
    Components(std::shared_ptr<Component*[]> items, std::size_t count) : items(std::move(items)), count(count) {}

    Component* const* begin() const { return items.get(); }
    Component* const* end() const { return items.get() + count; }
    std::size_t size() const { return count; }
    Component& operator[](std::size_t index) const { return *items[index]; }

  private:
    std::shared_ptr<Component*[]> items;
    std::size_t count = 0;
};

// An object made of components: they say what it is like, and systems decide what happens to it. It does not own them.
// It may have several components of one class; then the one that was added first answers. Asking costs about a
// nanosecond, even for a component that is not there.
class BasicEntity : public virtual Living {
  public:
    BasicEntity() = default;
    BasicEntity(const BasicEntity&) = delete;
    BasicEntity& operator=(const BasicEntity&) = delete;

    void AddComponent(Component& component) { AddComponents({&component}); }
    void AddComponents(std::initializer_list<Component*> added) { AddComponents(std::span(added)); }
    void AddComponents(std::span<Component* const> added);
    // Replaces the first component of exactly the same class. Does nothing if there is none.
    void ReplaceComponent(Component& component);

    // The first component that is a T. T may also be an interface.
    template <class T>
    Ptr<T> GetComponent() const;
    template <class T>
    Ptr<T> GetComponentFromEnd() const;
    // The component at this place, which must be a T.
    template <class T>
    T& GetComponent(std::size_t index) const;
    // A copy of the first T, or T{}.
    template <class T>
    T GetValue() const;

    Components AllComponents() const { return Components(items, count); }

  protected:
    // Called when components were added or one was replaced.
    virtual void OnComponentsChanged() {}

  private:
    Component& At(std::size_t index) const;

    std::shared_ptr<Component*[]> items;
    std::uint32_t count = 0;
    std::uint32_t capacity = 0;
    ComponentLayout* layout = &ComponentLayout::Empty();
};

// An entity whose components are all T.
template <class T>
class BasicSpecializedEntity {
  public:
    void AddComponent(T& component) {
        entity.AddComponent(component);
        components.push_back(&component);
    }
    template <class U>
    Ptr<U> GetComponent() const {
        return entity.GetComponent<U>();
    }
    const std::vector<T*>& AllComponents() const { return components; }

  private:
    BasicEntity entity;
    std::vector<T*> components;
};

template <class T>
Ptr<T> BasicEntity::GetComponent() const {
    const std::size_t key = ComponentKey<T>();
    const ComponentLayout::Place place = layout->Find(key);
    if (place.index >= 0) [[likely]]
        return reinterpret_cast<T*>(reinterpret_cast<char*>(items[place.index]) + place.offset);
    if (place.index == ComponentLayout::None) return nullptr;

    for (std::uint32_t i = 0; i < count; ++i)
        if (Ptr<T> found = As<T>(items[i])) {
            layout->Remember(key, i, reinterpret_cast<char*>(found.Get()) - reinterpret_cast<char*>(items[i]));
            return found;
        }
    layout->Remember(key, ComponentLayout::None, 0);
    return nullptr;
}

template <class T>
Ptr<T> BasicEntity::GetComponentFromEnd() const {
    for (std::uint32_t i = count; i-- > 0;)
        if (Ptr<T> found = As<T>(items[i])) return found;
    return nullptr;
}

template <class T>
T& BasicEntity::GetComponent(std::size_t index) const {
    return *As<T>(At(index));
}

template <class T>
T BasicEntity::GetValue() const {
    const Ptr<T> found = GetComponent<T>();
    return found ? *found : T{};
}
