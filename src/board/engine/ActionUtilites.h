#pragma once

#include <concepts>

#include "board/model/CellStack.h"
#include "board/model/TileStack.h"
#include "board/model/components/LockState.h"

class Tile;

// Functions with which systems lock and unlock squares and the tiles on them. Locking replaces any key that is already
// there, and Unlock releases the lock whatever its key. Collections hold Ptr<CellStack>; squares without tiles are
// skipped.
namespace ActionUtilites {

template <std::derived_from<KeyType> TKey>
void Lock(CellStack& cellStack) {
    cellStack.componentCache.lockState->LockBy<TKey>();
}
template <std::derived_from<KeyType> TKey>
void Lock(TileStack& tileStack) {
    tileStack.componentCache.lockState->LockBy<TKey>();
}
template <std::derived_from<KeyType> TKey>
void TryLock(Ptr<TileStack> tileStack) {
    if (tileStack) Lock<TKey>(*tileStack);
}
// Locks the square and the tiles on it.
template <std::derived_from<KeyType> TKey>
void FullyLock(CellStack& cellStack) {
    Lock<TKey>(cellStack);
    TryLock<TKey>(cellStack.CurrentTileStack());
}
template <std::derived_from<KeyType> TKey, class Collection>
void LockTileStacksBy(const Collection& cellStacks) {
    for (Ptr<CellStack> cellStack : cellStacks) TryLock<TKey>(cellStack->CurrentTileStack());
}

inline void Unlock(CellStack& cellStack) { cellStack.componentCache.lockState->Release(); }
inline void Unlock(TileStack& tileStack) { tileStack.componentCache.lockState->Release(); }
inline void TryUnlock(Ptr<TileStack> tileStack) {
    if (tileStack) Unlock(*tileStack);
}
inline void FullyUnlock(CellStack& cellStack) {
    Unlock(cellStack);
    TryUnlock(cellStack.CurrentTileStack());
}
template <std::derived_from<KeyType> TKey>
void UnlockWithKey(TileStack& tileStack) {
    if (tileStack.componentCache.lockState->IsLockedBy<TKey>()) Unlock(tileStack);
}
template <std::derived_from<KeyType> TKey>
void UnlockWithKey(CellStack& cellStack) {
    if (cellStack.componentCache.lockState->IsLockedBy<TKey>()) Unlock(cellStack);
}
template <std::derived_from<KeyType> TKey, class Collection>
void UnlockTileStacksWith(const Collection& cellStacks) {
    for (Ptr<CellStack> cellStack : cellStacks)
        if (cellStack->HasTileStack()) UnlockWithKey<TKey>(*cellStack->CurrentTileStack());
}

// Unlocks the square, takes the tile off its stack and destroys it. The tile must be on top of its stack.
void FullyDestroy(Tile& tile);
// At once, without animation or event.
void SwapTileStacksOf(CellStack& cellStack1, CellStack& cellStack2);

}  // namespace ActionUtilites
