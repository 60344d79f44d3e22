#pragma once

#include <bit>
#include <cstddef>
#include <cstdint>
#include <optional>
#include <vector>

// Squares, by their index, that wait for their turn in one walk over the board. The walk goes up and never back: what
// lies behind it is not taken in any more.
class SquareQueue {
  public:
    explicit SquareQueue(std::size_t squareCount) : words((squareCount + 63) / 64) {}

    void StartWalk() { next = 0; }
    void Add(std::size_t index) {
        if (index >= next) words[index / 64] |= std::uint64_t{1} << index % 64;
    }
    std::optional<std::size_t> TakeNext() {
        for (std::size_t i = next / 64; i < words.size(); ++i) {
            if (words[i] == 0) continue;
            const std::size_t index = i * 64 + std::countr_zero(words[i]);
            words[i] &= words[i] - 1;
            next = index + 1;
            return index;
        }
        return {};
    }

  private:
    std::vector<std::uint64_t> words;
    std::size_t next = 0;
};
