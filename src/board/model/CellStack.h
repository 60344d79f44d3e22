#pragma once

#include "board/model/Cell.h"
#include "board/model/CellAttachment.h"
#include "board/model/LayerStack.h"
#include "board/model/ObjectList.h"
#include "board/model/Vectors.h"
#include "foundation/base/ComponentSystem.h"

struct BoardActivity;
class LockState;
class TileStack;

struct CellStackComponentCache {
    Ptr<LockState> lockState;
};

// One square of the board: its floor layers, its fixed extras and, at most, one stack of tiles standing on it.
class CellStack : public BasicEntity {
  public:
    CellStack(int xPos, int yPos);

    IntVector2 Position() const { return gridPosition; }

    // The floor. Top and Pop throw when there is none.
    const LayerStack<Cell>& Stack() const { return stack; }
    Cell& Top() const { return stack.top(); }
    void Push(Cell& cell);
    void Pop();

    // The tiles. A stack that is replaced or detached keeps this square as its parent until it gets another one.
    bool HasTileStack() const { return static_cast<bool>(currentTileStack); }
    Ptr<TileStack> CurrentTileStack() const { return currentTileStack; }
    void SetCurrnetTileStack(TileStack& tileStack);
    void DetachTileStack();

    // The extras, in the order in which they were attached.
    const ObjectList<CellAttachment, 2>& Attachments() const { return attachments; }
    void Attach(CellAttachment& attachment);
    void RemoveAttachment(CellAttachment& attachment);
    template <class T>
    bool HasAttachment() const {
        return static_cast<bool>(GetAttachment<T>());
    }
    template <class T>
    Ptr<T> GetAttachment() const;
    // Appends every attachment that is a T; the container is not emptied first.
    template <class T, class Container>
    void GetAttachments(Container& container) const;

    CellStackComponentCache componentCache;

  protected:
    void OnComponentsChanged() override;

  private:
    BoardActivity& activity;
    IntVector2 gridPosition;
    Ptr<TileStack> currentTileStack;
    LayerStack<Cell> stack;
    ObjectList<CellAttachment, 2> attachments;
};

template <class T>
Ptr<T> CellStack::GetAttachment() const {
    for (CellAttachment& attachment : attachments)
        if (Ptr<T> found = As<T>(attachment)) return found;
    return nullptr;
}

template <class T, class Container>
void CellStack::GetAttachments(Container& container) const {
    for (CellAttachment& attachment : attachments)
        if (Ptr<T> found = As<T>(attachment)) container.push_back(found);
}
