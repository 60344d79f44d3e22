#pragma once

#include <optional>
#include <string_view>
#include <type_traits>

// An enumeration's names stand right below it, and are what data may call its values by:
//
//     enum class Side { Left = 0, Right = 1 };
//     constexpr auto NamesOf(Side) { return std::to_array<EnumName<Side>>({{Side::Left, "Left"}, …}); }
template <class E>
struct EnumName {
    E value;
    std::string_view name;
};

template <class E>
concept NamedEnum = std::is_enum_v<E> && requires(E value) { NamesOf(value); };

// The value's name; empty for a number without one.
template <NamedEnum E>
constexpr std::string_view NameOf(E value) {
    for (const EnumName<E>& entry : NamesOf(E{}))
        if (entry.value == value) {
            std::string_view name = entry.name;
            return name;
        }
    return {};
}

template <NamedEnum E>
constexpr std::optional<E> FromName(std::string_view name) {
    for (const EnumName<E>& entry : NamesOf(E{}))
        if (entry.name == name) return entry.value;
    return {};
}
