#pragma once

#include <cstddef>
#include <cstdint>
#include <cstring>
#include <type_traits>

#include "kit/Ptr.h"
#include "kit/Ref.h"

// Caches what dynamic_cast found, by the address of the object's vtable: the offset of the wanted part, or NotFound.
class CastOffsets {
  public:
    static constexpr std::ptrdiff_t NotFound = PTRDIFF_MIN;
    static constexpr std::ptrdiff_t Unknown = PTRDIFF_MIN + 1;

    std::ptrdiff_t Find(const void* vtable) const {
        if (!entries) return Unknown;
        for (std::size_t place = Hash(vtable);; ++place) {
            const Entry& entry = entries[place & mask];
            if (entry.vtable == vtable) return entry.offset;
            if (!entry.vtable) return Unknown;
        }
    }
    void Remember(const void* vtable, std::ptrdiff_t offset);

  private:
    struct Entry {
        const void* vtable = nullptr;
        std::ptrdiff_t offset = 0;
    };
    static std::size_t Hash(const void* vtable) {
        auto address = reinterpret_cast<std::uintptr_t>(vtable);
        return (address >> 4) ^ (address >> 11);
    }

    Entry* entries = nullptr;
    std::size_t mask = 0;
    std::size_t count = 0;
};

namespace detail {

template <class T, class From>
T* CastTo(From* object) {
    if constexpr (std::is_convertible_v<From*, T*>) {
        return object;
    } else {
        static_assert(std::is_polymorphic_v<From>);
        if (!object) return nullptr;
        static constinit CastOffsets offsets;
        const void* vtable;
        std::memcpy(&vtable, static_cast<const void*>(object), sizeof vtable);
        using Byte = std::conditional_t<std::is_const_v<From>, const char, char>;
        std::ptrdiff_t offset = offsets.Find(vtable);
        if (offset == CastOffsets::Unknown) [[unlikely]] {
            T* found = dynamic_cast<T*>(object);
            offset = found ? reinterpret_cast<Byte*>(found) - reinterpret_cast<Byte*>(object) : CastOffsets::NotFound;
            offsets.Remember(vtable, offset);
        }
        if (offset == CastOffsets::NotFound) return nullptr;
        return reinterpret_cast<T*>(reinterpret_cast<Byte*>(object) + offset);
    }
}

// T, or const T if From is const.
template <class T, class From>
using LikeConst = std::conditional_t<std::is_const_v<From>, const T, T>;

}  // namespace detail

// The object as a T, which may also be an interface. Empty if the object is not a T.
template <class T, class From>
Ptr<detail::LikeConst<T, From>> As(From* object) {
    return detail::CastTo<detail::LikeConst<T, From>>(object);
}
template <class T, class From>
    requires std::is_polymorphic_v<From>
Ptr<detail::LikeConst<T, From>> As(From& object) {
    return detail::CastTo<detail::LikeConst<T, From>>(&object);
}
template <class T, class From>
Ptr<detail::LikeConst<T, From>> As(Ptr<From> object) {
    return detail::CastTo<detail::LikeConst<T, From>>(object.Get());
}
template <class T, class From>
Ptr<detail::LikeConst<T, From>> As(const Ref<From>& object) {
    return detail::CastTo<detail::LikeConst<T, From>>(object.Get());
}
