#pragma once

#include <concepts>
#include <cstddef>

#include "kit/Living.h"
#include "kit/NullReference.h"

// Refers to an object that somebody else owns and may destroy at any time. From then on the Ref reads as absent. T
// derives from Living.
template <class T>
class Ref {
  public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T& object) : life(object), pointer(&object) {}
    Ref(T* object) {
        if (object) *this = Ref(*object);
    }
    template <class U>
        requires std::convertible_to<U*, T*>
    Ref(const Ref<U>& other) : Ref(other.Get()) {}

    T* Get() const { return life.IsLiving() ? pointer : nullptr; }
    T& operator*() const { return *Checked(); }
    T* operator->() const { return Checked(); }
    explicit operator bool() const { return life.IsLiving(); }

    friend bool operator==(const Ref& left, const Ref& right) { return left.Get() == right.Get(); }

  private:
    T* Checked() const {
        if (!life.IsLiving()) [[unlikely]]
            ThrowNullReference(typeid(T));
        return pointer;
    }

    LifeWatch life;
    T* pointer = nullptr;
};
