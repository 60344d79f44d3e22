#pragma once

#include <cstdint>

// What the stacks of one level keep count of together, so that nobody walks the board to learn that nothing happened.
struct BoardActivity {
    int lockedCellStacks = 0;
    int lockedTileStacks = 0;    // among those that stand on a square
    std::int64_t releases = 0;   // orders locks by when they were last released
    std::uint32_t revision = 0;  // changes with every lock, every move of a stack and every change of its tiles
};
