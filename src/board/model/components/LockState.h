#pragma once

#include <concepts>
#include <cstdint>
#include <typeinfo>

#include "board/model/BoardActivity.h"
#include "board/model/LevelMemory.h"
#include "foundation/base/ComponentSystem.h"

// The base of the empty types that name who holds a lock (board/engine/Keys.h).
struct KeyType {};

// Which system has locked a cell stack or a tile stack at the moment. Nothing is checked: a second key replaces the
// first, and Release releases the lock whatever its key.
class LockState : public Component {
  public:
    explicit LockState(BoardActivity& activity = LevelMemory::Newest().activity)
        : activity(activity), lastReleasedTick(++activity.releases) {}

    template <std::derived_from<KeyType> TKey>
    void LockBy() {
        if (lockCounter && !keyType) ++*lockCounter;
        keyType = &typeid(TKey);
        NoteChange();
    }
    void Release() {
        if (lockCounter && keyType) --*lockCounter;
        keyType = nullptr;
        lastReleasedTick = ++activity.releases;
        NoteChange();
    }

    bool IsLocked() const { return keyType != nullptr; }
    bool IsFree() const { return keyType == nullptr; }
    template <std::derived_from<KeyType> TKey>
    bool IsLockedBy() const {
        return keyType == &typeid(TKey);
    }
    template <std::derived_from<KeyType> TKey>
    bool IsFreeOrLockedBy() const {
        return IsFree() || IsLockedBy<TKey>();
    }

    const std::type_info* GetKeyType() const { return keyType; }  // null while free
    // Grows with every release in the level; a new lock counts as just released.
    std::int64_t LastReleaseLock() const { return lastReleasedTick; }

    // Sets the counter of locked stacks to which this lock belongs from now on, or null for none. For tile stacks, also
    // sets the square on which they stand. The stacks call this themselves.
    void SetCounter(int* counter, const CellStack* squareOfTiles = nullptr) {
        if (keyType && lockCounter) --*lockCounter;
        if (keyType && counter) ++*counter;
        lockCounter = counter;
        square = squareOfTiles;
    }

  private:
    void NoteChange() {
        ++activity.revision;
        if (square) activity.NoteChange(*square);
    }

    BoardActivity& activity;
    const std::type_info* keyType = nullptr;
    std::int64_t lastReleasedTick;
    int* lockCounter = nullptr;
    const CellStack* square = nullptr;  // only for the lock of a tile stack
};
