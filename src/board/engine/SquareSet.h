#pragma once

#include <algorithm>
#include <bit>
#include <cstddef>
#include <cstdint>
#include <vector>

// A set of squares, which are given by their index on the board. Squares may be added and removed during a loop over
// the set:
//
//     for (std::size_t i = squares.FirstFrom(0); i != SquareSet::None; i = squares.FirstFrom(i + 1))
class SquareSet {
  public:
    static constexpr std::size_t None = SIZE_MAX;

    explicit SquareSet(std::size_t squareCount) : words(squareCount / 64 + 1) {}

    void Add(std::size_t index) { words[index / 64] |= std::uint64_t{1} << index % 64; }
    void Remove(std::size_t index) { words[index / 64] &= ~(std::uint64_t{1} << index % 64); }
    bool Has(std::size_t index) const { return words[index / 64] >> index % 64 & 1; }
    void Clear() { std::ranges::fill(words, 0); }

    std::size_t FirstFrom(std::size_t index) const {
        std::uint64_t mask = ~std::uint64_t{0} << index % 64;
        for (std::size_t i = index / 64; i < words.size(); ++i, mask = ~std::uint64_t{0})
            if (const std::uint64_t found = words[i] & mask) return i * 64 + std::countr_zero(found);
        return None;
    }

  private:
    std::vector<std::uint64_t> words;
};
