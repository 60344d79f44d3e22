#pragma once

// Small types of single kinds of tiles that the factories need as well. The tiles' classes have them as members:
// class ColoredBead { using DirtinessState = ::DirtinessState; … }

enum class DirtinessState { Clean = 0, Dirty = 1 };

enum class PadlockStatus { Opened = 0, Closed = 1 };

enum class StitchBoxColor { Blue = 0, Red = 1 };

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
