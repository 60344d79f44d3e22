#pragma once

#include <concepts>
#include <cstddef>
#include <functional>

#include "kit/NullReference.h"

// A plain pointer to something that may be absent and that outlives the holder. Using it while empty throws.
template <class T>
class Ptr {
  public:
    Ptr() = default;
    Ptr(std::nullptr_t) {}
    Ptr(T* object) : pointer(object) {}
    Ptr(T& object) : pointer(&object) {}
    template <class U>
        requires std::convertible_to<U*, T*>
    Ptr(Ptr<U> other) : pointer(other.Get()) {}

    T* Get() const { return pointer; }
    T& operator*() const { return *Checked(); }
    T* operator->() const { return Checked(); }
    explicit operator bool() const { return pointer != nullptr; }

    friend bool operator==(Ptr left, Ptr right) { return left.pointer == right.pointer; }

  private:
    T* Checked() const {
        if (!pointer) [[unlikely]]
            ThrowNullReference(typeid(T));
        return pointer;
    }

    T* pointer = nullptr;
};

template <class T>
struct std::hash<Ptr<T>> {
    std::size_t operator()(Ptr<T> value) const { return std::hash<T*>()(value.Get()); }
};
