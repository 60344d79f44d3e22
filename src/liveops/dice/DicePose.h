#pragma once

#include <array>

// x to the right, y up, z away from the viewer, in edges of a die.
using DiceVector = std::array<float, 3>;

// Where a die is, and where its own three axes point. The faces 1, 2 and 3 lie towards its y, -z and x axes. Opposite
// faces add up to seven.
struct DicePose {
    static DiceVector FaceOf(int value);  // where it lies on the die

    DiceVector DirectionOf(int value) const;  // where that face points
    int TopValue() const;                     // of the face that points up most; if two do, the lower value
    // The same pose, as if the die had been numbered with `value` where `shown` is.
    DicePose Renumbered(int shown, int value) const;

    DiceVector position = {};
    std::array<DiceVector, 3> axes = {{{1, 0, 0}, {0, 1, 0}, {0, 0, 1}}};
};
