#pragma once

// How something on the map takes its new look or place.
enum class Changing { AtOnce, Animated };
