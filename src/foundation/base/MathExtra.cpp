#include "foundation/base/MathExtra.h"

#include <optional>

#include "kit/Log.h"

std::size_t MathExtra::WeightedRandomIndex(std::span<const float> weights, Random& random) {
    float sum = 0;
    for (float weight : weights) sum += weight;
    float drawn = sum * static_cast<float>(random.Unit());
    std::optional<std::size_t> lastPossible;
    for (std::size_t i = 0; i < weights.size(); ++i) {
        if (weights[i] > 0) {
            if (drawn <= weights[i]) return i;
            lastPossible = i;
        }
        drawn -= weights[i];
    }
    // Through rounding, a little more than the last weight may be left.
    if (lastPossible) return *lastPossible;
    LogError("Couldn't find an index");
    return weights.size() < 2 ? 0 : random.Index(weights.size() - 1);  // any but the last
}
