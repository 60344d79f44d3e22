#pragma once

// How something on the map takes its new look or place.
enum class Changing { AtOnce, Animated };

inline constexpr float Stagger = 0.2f;  // seconds between the members of a group that change together
