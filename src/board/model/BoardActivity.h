#pragma once

#include <array>
#include <cstddef>
#include <cstdint>

class CellStack;

// What the stacks of one level keep count of together, so that nobody walks the board to learn that nothing happened.
struct BoardActivity {
    int lockedCellStacks = 0;
    int lockedTileStacks = 0;    // among those that stand on a square
    std::int64_t releases = 0;   // orders locks by when they were last released
    std::uint32_t revision = 0;  // changes with every lock, every move of a stack and every change of a square

    // The squares whose tiles were changed, moved, locked or released since the matching board last looked. Beyond
    // those that fit here, every square may have changed.
    std::array<const CellStack*, 64> changedSquares;
    std::size_t changes = 0;

    void NoteChange(const CellStack& square) {
        if (changes < changedSquares.size()) changedSquares[changes] = &square;
        ++changes;
    }
};
