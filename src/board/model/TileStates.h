#pragma once

#include <array>

#include "kit/EnumNames.h"

// Small types of single tile kinds that the factories speak of as well. The kinds name them as their own:
// class ColoredBead { using DirtinessState = ::DirtinessState; … }

enum class DirtinessState { Clean = 0, Dirty = 1 };
constexpr auto NamesOf(DirtinessState) {
    return std::to_array<EnumName<DirtinessState>>(
        {{DirtinessState::Clean, "Clean"}, {DirtinessState::Dirty, "Dirty"}});
}

enum class PadlockStatus { Opened = 0, Closed = 1 };
constexpr auto NamesOf(PadlockStatus) {
    return std::to_array<EnumName<PadlockStatus>>(
        {{PadlockStatus::Opened, "Opened"}, {PadlockStatus::Closed, "Closed"}});
}

enum class StitchBoxColor { Blue = 0, Red = 1 };
constexpr auto NamesOf(StitchBoxColor) {
    return std::to_array<EnumName<StitchBoxColor>>({{StitchBoxColor::Blue, "Blue"}, {StitchBoxColor::Red, "Red"}});
}

// A side or a corner of a blanket that a rope may hold.
enum class BlanketRopeDirection {
    None = 0,
    Up = 1,
    Down = 2,
    Left = 3,
    Right = 4,
    UpLeft = 5,
    UpRight = 6,
    DownLeft = 7,
    DownRight = 8,
};
constexpr auto NamesOf(BlanketRopeDirection) {
    return std::to_array<EnumName<BlanketRopeDirection>>({{BlanketRopeDirection::None, "None"},
                                                          {BlanketRopeDirection::Up, "Up"},
                                                          {BlanketRopeDirection::Down, "Down"},
                                                          {BlanketRopeDirection::Left, "Left"},
                                                          {BlanketRopeDirection::Right, "Right"},
                                                          {BlanketRopeDirection::UpLeft, "UpLeft"},
                                                          {BlanketRopeDirection::UpRight, "UpRight"},
                                                          {BlanketRopeDirection::DownLeft, "DownLeft"},
                                                          {BlanketRopeDirection::DownRight, "DownRight"}});
}
