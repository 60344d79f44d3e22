#include "kit/Random.h"

#include <bit>
#include <cmath>
#include <random>
#include <stdexcept>

// The generator is xoshiro256**, whose state splitmix64 makes from the seed.

Random::Random(std::uint64_t seed) {
    for (std::uint64_t& word : state) {
        seed += 0x9e3779b97f4a7c15;
        std::uint64_t mixed = seed;
        mixed = (mixed ^ (mixed >> 30)) * 0xbf58476d1ce4e5b9;
        mixed = (mixed ^ (mixed >> 27)) * 0x94d049bb133111eb;
        word = mixed ^ (mixed >> 31);
    }
}

Random& Random::Shared() {
    static Random shared = [] {
        std::random_device device;
        return Random(std::uint64_t{device()} << 32 | device());
    }();
    return shared;
}

std::uint64_t Random::Next() {
    const std::uint64_t result = std::rotl(state[1] * 5, 7) * 9;
    const std::uint64_t shifted = state[1] << 17;
    state[2] ^= state[0];
    state[3] ^= state[1];
    state[1] ^= state[2];
    state[0] ^= state[3];
    state[2] ^= shifted;
    state[3] = std::rotl(state[3], 45);
    return result;
}

std::size_t Random::Index(std::size_t count) {
    if (count == 0) throw std::invalid_argument("Random::Index needs a count above 0");
    // The upper 64 bits of draw * choices are uniform but for a bias of choices / 2^64. They are put together from two
    // halves of the draw, because old phones have no 128-bit integers. This is only right for fewer than 2^32 choices,
    // which is always the case.
    const std::uint64_t draw = Next(), choices = count;
    return static_cast<std::size_t>(((draw >> 32) * choices + ((draw & 0xffffffff) * choices >> 32)) >> 32);
}

int Random::Range(int minimum, int maximum) {
    if (maximum <= minimum) return minimum;
    return static_cast<int>(minimum + static_cast<std::int64_t>(Index(
                                          static_cast<std::size_t>(static_cast<std::int64_t>(maximum) - minimum))));
}

double Random::Unit() { return static_cast<double>(Next() >> 11) * 0x1.0p-53; }

float Random::Range(float minimum, float maximum) {
    if (!(maximum > minimum)) return minimum;
    const auto value = static_cast<float>(minimum + (static_cast<double>(maximum) - minimum) * Unit());
    return value < maximum ? value : std::nextafter(maximum, minimum);
}
