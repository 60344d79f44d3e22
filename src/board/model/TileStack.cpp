/*
 * Holds the tile layers of one square and reports changes to the activity record of the newest
 * LevelMemory. Changes to the layers end in NoteChange, which raises the revision and, while the
 * stack stands on a square, marks that square too. The links parent and square are separate:
 * StandOn and LeaveSquare touch only the latter, so a stack on the move can have a parent without
 * standing anywhere.
 */
#include "board/model/TileStack.h"

#include <vector>

#include "board/model/CellStack.h"
#include "board/model/LevelMemory.h"
#include "board/model/Tile.h"
#include "board/model/components/LockState.h"
#include "board/model/components/TileStackPhysicalState.h"

TileStack::TileStack() : activity(LevelMemory::Newest().activity) {}

void TileStack::Push(Tile& tile) {
    stack.push(tile);
    tile.SetParent(*this);
    NoteChange();
}

void TileStack::Pop() {
    stack.pop();
    NoteChange();
}

void TileStack::Destroy() {
    // If another stack stands on the square by now, it stays there.
    if (parent->CurrentTileStack().Get() == this) parent->DetachTileStack();
    // Each tile leaves the list before its signal is raised, so no position in the list is held
    // while handlers run.
    while (!followers.empty()) {
        Tile& tile = followers[0];
        followers.RemoveFirst(tile);
        tile.onParentTileStackDestroyed.Raise(tile);
    }
    // Handlers still find a parent here and see the stack as not destroyed, because parent is
    // cleared afterwards.
    onDestroyed.Raise();
    parent = nullptr;
}

bool TileStack::RemoveTile(Tile& tile) {
    // A popped tile still names this stack as its parent, so the removal itself has to tell
    // whether the tile was among the layers.
    if (tile.Parent() != Ptr<TileStack>(this) || !stack.Remove(tile)) return false;
    NoteChange();
    return true;
}

bool TileStack::TryInsertTileBelowTop(Tile& tile) {
    if (tile.Parent() || tile.IsDestroyed() || !parent || stack.empty()) return false;
    stack.InsertBelowTop(tile);
    tile.SetParent(*this);
    NoteChange();
    return true;
}

bool TileStack::TryTransferTileBelowTop(Tile& tile, Ptr<TileStack> destination) {
    if (tile.IsDestroyed() || tile.Parent() != Ptr<TileStack>(this) || !stack.contains(tile) || !parent) return false;
    if (!destination || destination.Get() == this || !destination->parent || destination->IsDepleted()) return false;

    // Taken before the removal, so that a failed transfer can put the tile back at its old height.
    std::vector<Tile*> before;
    for (Tile& layer : stack) before.push_back(&layer);
    RemoveTile(tile);
    // A tile that is in this stack twice cannot leave it.
    if (tile.TryDetachFromParentTileStack() && destination->TryInsertTileBelowTop(tile)) return true;
    RestoreTileOrder(before);
    tile.SetParent(*this);
    return false;
}

void TileStack::RestoreTileOrder(std::span<Tile* const> snapshot) {
    stack.clear();
    // Pushes from the end: the snapshot {A, B, C} is pushed as C, B, A, which leaves A on top. The
    // parents of the tiles stay as they are.
    for (std::size_t i = snapshot.size(); i-- > 0;) stack.push(*snapshot[i]);
    NoteChange();
}

void TileStack::StandOn(CellStack& newSquare) {
    square = newSquare;
    if (componentCache.lockState) componentCache.lockState->SetCounter(&activity.lockedTileStacks, &newSquare);
    NoteChange();
}

void TileStack::LeaveSquare(const CellStack& left) {
    // The square that was left is marked even if the stack stands elsewhere by now; its new square
    // and lock counter then stay untouched.
    ++activity.revision;
    activity.NoteChange(left);
    if (square.Get() != &left) return;  // it stands on another square already
    square = nullptr;
    if (componentCache.lockState) componentCache.lockState->SetCounter(nullptr);
}

void TileStack::NoteChange() {
    ++activity.revision;
    if (square) activity.NoteChange(*square);
}

void TileStack::OnComponentsChanged() {
    componentCache.tileStackPhysicalState = GetComponent<TileStackPhysicalState>();
    const Ptr<LockState> lockState = GetComponent<LockState>();
    if (lockState == componentCache.lockState) return;
    if (componentCache.lockState) componentCache.lockState->SetCounter(nullptr);
    componentCache.lockState = lockState;
    lockState->SetCounter(square ? &activity.lockedTileStacks : nullptr, square.Get());
}
