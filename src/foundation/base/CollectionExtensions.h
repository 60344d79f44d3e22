#pragma once

#include <algorithm>
#include <concepts>
#include <functional>
#include <ranges>
#include <stdexcept>
#include <vector>

#include "kit/As.h"
#include "kit/Ordered.h"
#include "kit/Random.h"

// What the standard library lacks for sequences.
namespace CollectionExtensions {

namespace detail {

// The object that a plain, counted or owning pointer holds, or the element itself.
auto* ObjectOf(auto& element) {
    if constexpr (requires { element.Get(); })
        return element.Get();
    else if constexpr (requires { element.get(); })
        return element.get();
    else if constexpr (std::is_pointer_v<std::remove_cvref_t<decltype(element)>>)
        return element;
    else
        return &element;
}

}  // namespace detail

// The first element that is a T, or none.
template <class T, std::ranges::range Sequence>
auto Get(Sequence&& sequence) {
    decltype(As<T>(detail::ObjectOf(*std::ranges::begin(sequence)))) found;
    for (auto&& element : sequence)
        if ((found = As<T>(detail::ObjectOf(element)))) break;
    return found;
}

template <class T, std::ranges::range Sequence>
bool Has(Sequence&& sequence) {
    return static_cast<bool>(Get<T>(sequence));
}

template <std::ranges::random_access_range List>
decltype(auto) RandomElement(List&& list, Random& random) {
    const std::size_t count = std::ranges::size(list);
    if (count == 0) throw std::out_of_range("A random element of an empty list");
    return std::ranges::begin(list)[static_cast<std::ptrdiff_t>(random.Index(count))];
}

// Moves the first element to the end.
void DoRotateShift(std::ranges::forward_range auto& list) {
    if (std::ranges::empty(list)) return;
    std::rotate(std::ranges::begin(list), std::next(std::ranges::begin(list)), std::ranges::end(list));
}

// Every element whose key an earlier element had already, in order.
template <std::ranges::range Source, class Selector>
auto FindDuplicates(const Source& source, Selector selector) {
    std::vector<std::ranges::range_value_t<Source>> duplicates;
    OrderedSet<std::remove_cvref_t<std::invoke_result_t<Selector&, std::ranges::range_reference_t<const Source>>>>
        known;
    for (const auto& element : source)
        if (!known.insert(std::invoke(selector, element)).second) duplicates.push_back(element);
    return duplicates;
}

}  // namespace CollectionExtensions

namespace EnumerableExtensions = CollectionExtensions;  // another name for the same
