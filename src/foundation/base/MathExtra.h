#pragma once

#include <cstddef>
#include <functional>
#include <iterator>
#include <ranges>
#include <span>
#include <stdexcept>
#include <utility>
#include <vector>

#include "kit/Random.h"

// Weighted choice and shuffling.
namespace MathExtra {

// Draws an index, each with a chance in proportion to its weight. One without a positive weight is drawn only if there
// is no other.
std::size_t WeightedRandomIndex(std::span<const float> weights, Random& random);

template <std::ranges::forward_range Items, class WeightOf>
auto WeightedRandomElement(const Items& items, WeightOf weightFunc, Random& random) {
    std::vector<float> weights;
    for (const auto& item : items) weights.push_back(std::invoke(weightFunc, item));
    if (weights.empty()) throw std::out_of_range("A weighted choice needs at least one element");
    const std::size_t index = WeightedRandomIndex(weights, random);
    return *std::next(std::ranges::begin(items), static_cast<std::ptrdiff_t>(index));
}

// Every order equally likely; the same seed shuffles in the same way.
void Shuffle(std::ranges::random_access_range auto& list, Random& random) {
    const auto first = std::ranges::begin(list);
    for (auto count = std::ranges::ssize(list); count > 1; --count)
        std::iter_swap(first + static_cast<std::ptrdiff_t>(random.Index(static_cast<std::size_t>(count))),
                       first + (count - 1));
}

}  // namespace MathExtra
