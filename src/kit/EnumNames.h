#pragma once

#include <algorithm>
#include <array>
#include <optional>
#include <string_view>
#include <type_traits>
#include <utility>

// In data, the values of an enumeration have the same names as in the code:
//
//     enum class Side { Left = 0, Right = 1 };
//     NameOf(Side::Left)       // "Left"
//     FromName<Side>("Right")  // Side::Right
//
// Only values from -8 to 127 have names.
template <class E>
struct EnumName {
    E value;
    std::string_view name;
};

template <class E>
concept NamedEnum = std::is_enum_v<E> && !std::is_convertible_v<E, int>;

namespace detail {

constexpr int LowestNamed = -8;
constexpr int HighestNamed = 127;

// __PRETTY_FUNCTION__ spells out the values of the template: by name, or as "(Side)5" for a number without a name.
template <class E, E... Values>
constexpr std::string_view ValuesAsWritten() {
    const std::string_view whole = __PRETTY_FUNCTION__;
    const std::size_t first = whole.find("Values = <") + std::string_view("Values = <").size();
    return whole.substr(first, whole.rfind('>') - first);
}

template <class E, int... Offsets>
constexpr std::string_view NamedValues(std::integer_sequence<int, Offsets...>) {
    return ValuesAsWritten<E, static_cast<E>(LowestNamed + Offsets)...>();
}

constexpr bool IsLetter(char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || c == '_'; }
constexpr bool IsDigit(char c) { return c >= '0' && c <= '9'; }

// Calls add(value, name) for each value that has a name.
template <class E>
constexpr void ForEachName(auto add) {
    std::string_view rest = NamedValues<E>(std::make_integer_sequence<int, HighestNamed - LowestNamed + 1>());
    for (int value = LowestNamed; value <= HighestNamed; ++value) {
        const std::size_t end = std::min(rest.find(','), rest.size());
        std::size_t begin = end;
        while (begin > 0 && (IsLetter(rest[begin - 1]) || IsDigit(rest[begin - 1]))) --begin;
        if (begin < end && IsLetter(rest[begin])) add(static_cast<E>(value), rest.substr(begin, end - begin));
        rest.remove_prefix(std::min(end + 1, rest.size()));
    }
}

template <class E>
constexpr int CountOfNames() {
    int count = 0;
    ForEachName<E>([&count](E, std::string_view) { ++count; });
    return count;
}

template <class E>
constexpr auto enumNames = [] {
    std::array<EnumName<E>, CountOfNames<E>()> names{};
    std::size_t index = 0;
    ForEachName<E>([&names, &index](E value, std::string_view name) { names[index++] = {value, name}; });
    return names;
}();

}  // namespace detail

// All values and their names, lowest value first.
template <NamedEnum E>
constexpr const auto& NamesOf(E) {
    return detail::enumNames<E>;
}

// The value's name; empty for a number without one.
template <NamedEnum E>
constexpr std::string_view NameOf(E value) {
    for (const EnumName<E>& entry : NamesOf(E{}))
        if (entry.value == value) return entry.name;
    return {};
}

template <NamedEnum E>
constexpr std::optional<E> FromName(std::string_view name) {
    for (const EnumName<E>& entry : NamesOf(E{}))
        if (entry.name == name) return entry.value;
    return {};
}

// Data with a number that has no name are refused, unless the enumeration says that others may add values to it. Such a
// number is then kept as it is:
//
//     constexpr bool MayGrow(PlanType) { return true; }
template <NamedEnum E>
constexpr bool MayGrow(E) {
    return false;
}
