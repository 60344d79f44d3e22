#pragma once

#include <array>
#include <cstdint>
#include <utility>

class CellStack;

// Says what has changed on the board of one level. All its stacks keep this up to date, so that no system has to search
// the board just to learn that nothing has changed.
struct BoardActivity {
    int lockedCellStacks = 0;
    int lockedTileStacks = 0;    // only those that stand on a square
    std::int64_t releases = 0;   // orders locks by when they were last released
    std::uint32_t revision = 0;  // grows whenever a stack is locked, released or moved, or a square is changed

    void NoteChange(const CellStack& square) { changedSquares[changes++ % changedSquares.size()] = &square; }
    // Calls visit(const CellStack&) for each square whose tiles were changed, moved, locked or released since the
    // previous call. Each reader has its own seenChanges. Returns false if there were more changes than are remembered;
    // any square may have changed then.
    template <class Visit>
    bool VisitChanges(std::uint32_t& seenChanges, Visit visit) const;

    std::array<const CellStack*, 256> changedSquares;  // the latest changes; new ones replace the oldest
    std::uint32_t changes = 0;  // how many there were so far, also those that are replaced by now
};

template <class Visit>
bool BoardActivity::VisitChanges(std::uint32_t& seenChanges, Visit visit) const {
    const std::uint32_t first = std::exchange(seenChanges, changes);
    if (changes - first > changedSquares.size()) return false;
    for (std::uint32_t i = first; i != changes; ++i) visit(*changedSquares[i % changedSquares.size()]);
    return true;
}
