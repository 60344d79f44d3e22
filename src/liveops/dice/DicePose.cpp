/*
 * Treats a die's orientation as three axes: the vector of a face, weighted over them, gives the
 * direction in which that face points. The top face and the renumbered pose both follow from this.
 * Renumbered() leaves its own pose alone and returns another.
 */
#include "liveops/dice/DicePose.h"

namespace {

// Where the faces 1 to 6 lie on the die.
constexpr std::array<DiceVector, 6> Faces = {{{0, 1, 0}, {0, 0, -1}, {1, 0, 0}, {-1, 0, 0}, {0, 0, 1}, {0, -1, 0}}};

float Dot(const DiceVector& a, const DiceVector& b) { return a[0] * b[0] + a[1] * b[1] + a[2] * b[2]; }

DiceVector Cross(const DiceVector& a, const DiceVector& b) {
    return {a[1] * b[2] - a[2] * b[1], a[2] * b[0] - a[0] * b[2], a[0] * b[1] - a[1] * b[0]};
}

DiceVector Sum(const std::array<DiceVector, 3>& parts, const DiceVector& weights) {
    DiceVector sum = {};
    for (int part = 0; part < 3; ++part)
        for (int i = 0; i < 3; ++i) sum[i] += parts[part][i] * weights[part];
    return sum;
}

}  // namespace

// Throws std::out_of_range unless the value is from 1 to 6.
DiceVector DicePose::FaceOf(int value) { return Faces.at(value - 1); }

DiceVector DicePose::DirectionOf(int value) const { return Sum(axes, FaceOf(value)); }

int DicePose::TopValue() const {
    int top = 1;
    for (int value = 2; value <= 6; ++value)
        if (DirectionOf(value)[1] > DirectionOf(top)[1]) top = value;
    return top;
}

// Turns the die in place: by a quarter turn, or by half a turn if `value` is on the opposite face.
DicePose DicePose::Renumbered(int shown, int value) const {
    if (value == shown) return *this;
    const DiceVector from = FaceOf(value), to = FaceOf(shown);
    const bool isAcross = value + shown == 7;
    // Opposite faces have a cross product of zero, so `to` with its coordinates shifted by one
    // place serves as a hinge at right angles.
    const DiceVector hinge = isAcross ? DiceVector{to[1], to[2], to[0]} : Cross(from, to);
    DicePose turned = *this;
    for (int i = 0; i < 3; ++i) {
        DiceVector axis = {};
        axis[i] = 1;
        const float alongHinge = Dot(axis, hinge);
        // The inner sum turns the axis within the die, the outer one carries it into the tray.
        // Afterwards `value` points where `shown` did.
        turned.axes[i] = Sum(axes, isAcross ? Sum({hinge, axis, {}}, {2 * alongHinge, -1, 0})
                                            : Sum({to, from, hinge}, {Dot(axis, from), -Dot(axis, to), alongHinge}));
    }
    return turned;
}
