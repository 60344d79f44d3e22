#pragma once

#include <span>

#include "board/model/LayerStack.h"
#include "board/model/ObjectList.h"
#include "board/model/Vectors.h"
#include "foundation/base/ComponentSystem.h"
#include "kit/Signal.h"

struct BoardActivity;
class CellStack;
class LockState;
class Tile;
class TileStackPhysicalState;

struct TileStackComponentCache {
    Ptr<LockState> lockState;
    Ptr<TileStackPhysicalState> tileStackPhysicalState;
};

// The tiles that lie on top of each other on one square. They fall and swap together, and hits go to the top one.
class TileStack : public BasicEntity {
  public:
    TileStack();

    // The layers. Top and Pop throw when there are none. A popped tile keeps its parent until it detaches from it.
    const LayerStack<Tile>& Stack() const { return stack; }
    bool IsDepleted() const { return stack.empty(); }
    Tile& Top() const { return stack.top(); }
    void Push(Tile& tile);
    void Pop();

    // The square on which it stands, or from which it came while it is being moved. Null once it is destroyed.
    Ptr<CellStack> Parent() const { return parent; }
    void SetParent(CellStack& cellStack) { parent = cellStack; }

    // Frees the square, and notifies every tile that was pushed here and has not detached. Throws if the stack is
    // already destroyed.
    void Destroy();
    bool IsDestroyed() const { return !parent; }

    // These change the stack below its top. If that is not possible, they change nothing and return false.
    bool RemoveTile(Tile& tile);
    bool TryInsertTileBelowTop(Tile& tile);
    bool TryTransferTileBelowTop(Tile& tile, Ptr<TileStack> destination);
    // Restores the layers from a snapshot, which lists them from the top down.
    void RestoreTileOrder(std::span<Tile* const> snapshot);

    // Where the stack is drawn, in squares. While it rests, this is the position of its square; otherwise it is
    // somewhere on the way there.
    FloatVector2 Position() const { return position; }
    void SetPosition(FloatVector2 newPosition) { position = newPosition; }

    Signal<> onDestroyed;
    TileStackComponentCache componentCache;

  protected:
    void OnComponentsChanged() override;

  private:
    friend class CellStack;
    friend class Tile;

    void StandOn(CellStack& square);
    void LeaveSquare(const CellStack& square);
    void NoteChange();

    BoardActivity& activity;
    Ptr<CellStack> parent;
    Ptr<CellStack> square;  // the one whose current tile stack this is
    FloatVector2 position;
    LayerStack<Tile> stack;
    ObjectList<Tile, 3> followers;  // the tiles to notify when the stack is destroyed
};
