#pragma once

#include <cstddef>
#include <cstdint>

// A seedable source of chance: the same seed gives the same draws on every machine. A level has one of its own.
class Random {
  public:
    explicit Random(std::uint64_t seed);

    // One that differs from run to run, for whatever need not be repeated.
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
