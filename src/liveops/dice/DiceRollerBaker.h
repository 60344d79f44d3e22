#pragma once

#include <vector>

#include "liveops/dice/DicePose.h"

class Random;

// A throw into a tray, whose middle is the origin. What the dice will show is decided before.
struct DiceRollerBakeOptions {
    std::vector<int> dices;  // the value of each, from 1 to 6
    float width = 7;         // of the tray, in edges of a die
    float depth = 4.6f;
    float deltaTime = 0.01f;  // in seconds
    int steps = 300;
};

// A throw as it is seen, from the hand until the dice lie still.
struct DiceRollerBakedData {
    float Length() const { return options.deltaTime * static_cast<float>(options.steps - 1); }
    // The pose of a die, `time` seconds after the throw. After the end it is the last one.
    const DicePose& PoseAt(std::size_t dice, float time) const;
    float RestsAfter() const;  // in seconds; after that, no die visibly moves

    DiceRollerBakeOptions options;
    std::vector<std::vector<DicePose>> frames;  // for each die
};

namespace DiceRollerBaker {

// Computes the whole throw at once, which takes some milliseconds. Now and then a die ends on an edge or on top of
// others; then it throws again, a few times at most.
DiceRollerBakedData Bake(const DiceRollerBakeOptions& options, Random& random);

}  // namespace DiceRollerBaker
