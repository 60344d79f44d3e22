#pragma once

#include <cstddef>
#include <cstdint>

// A random number generator: the same seed gives the same numbers on every machine. Each level has its own.
class Random {
  public:
    explicit Random(std::uint64_t seed);

    // A generator with a new seed in every run, for whatever need not be repeatable.
    static Random& Shared();

    std::uint64_t Next();
    // Uniform in [minimum, maximum); the minimum when the range is empty.
    int Range(int minimum, int maximum);
    float Range(float minimum, float maximum);
    // Uniform in [0, 1).
    double Unit();
    // Uniform in [0, count); count must be positive.
    std::size_t Index(std::size_t count);

  private:
    std::uint64_t state[4];
};
