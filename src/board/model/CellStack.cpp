/*
 * Changes the contents of a square and keeps the board's activity record in step. Floor and
 * attachment changes raise the revision here, while tile stacks are told when they leave or enter
 * the square.
 */
#include "board/model/CellStack.h"

#include "board/model/LevelMemory.h"
#include "board/model/TileStack.h"
#include "board/model/components/LockState.h"

// Binds to the newest level memory, so that must exist before the squares of its level are
// created.
CellStack::CellStack(int xPos, int yPos) : activity(LevelMemory::Newest().activity), gridPosition{xPos, yPos} {}

void CellStack::Push(Cell& cell) {
    stack.push(cell);
    cell.SetParent(*this);
    ++activity.revision;
}

void CellStack::Pop() {
    stack.pop();
    ++activity.revision;
}

void CellStack::SetCurrnetTileStack(TileStack& tileStack) {
    if (currentTileStack) currentTileStack->LeaveSquare(*this);
    currentTileStack = tileStack;
    tileStack.SetParent(*this);
    tileStack.StandOn(*this);
}

void CellStack::DetachTileStack() {
    if (currentTileStack) currentTileStack->LeaveSquare(*this);
    currentTileStack = nullptr;
}

void CellStack::Attach(CellAttachment& attachment) {
    attachment.SetOwner(*this);
    attachments.push_back(attachment);
    ++activity.revision;
}

void CellStack::RemoveAttachment(CellAttachment& attachment) {
    // An attachment that already belongs to another square keeps its new owner.
    if (attachment.Owner() == Ptr<CellStack>(this)) attachment.SetOwner(nullptr);
    attachments.RemoveFirst(attachment);
    ++activity.revision;
}

void CellStack::OnComponentsChanged() {
    const Ptr<LockState> lockState = GetComponent<LockState>();
    if (lockState == componentCache.lockState) return;
    // The old lock state lets go of the counter before the new one gets it, so only one of them
    // counts for this square.
    if (componentCache.lockState) componentCache.lockState->SetCounter(nullptr);
    componentCache.lockState = lockState;
    lockState->SetCounter(&activity.lockedCellStacks);
}
