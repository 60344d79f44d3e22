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

// A column of tiles that falls, swaps and is made as one piece. The top tile is the one that is seen, matched and hit.
class TileStack : public BasicEntity {
  public:
    TileStack();

    // The layers. Top and Pop throw when there are none. A popped tile keeps its parent until it detaches from it.
    const LayerStack<Tile>& Stack() const { return stack; }
    bool IsDepleted() const { return stack.empty(); }
    Tile& Top() const { return stack.top(); }
    void Push(Tile& tile);
    void Pop();

    // The square that it stands on, or came from while it is moved; none once destroyed.
    Ptr<CellStack> Parent() const { return parent; }
    void SetParent(CellStack& cellStack) { parent = cellStack; }

    // Frees the square and tells every tile that was pushed here and not detached. Throws when destroyed already.
    void Destroy();
    bool IsDestroyed() const { return !parent; }

    // Changes below the top. Each answers false, and changes nothing, when it cannot be done.
    bool RemoveTile(Tile& tile);
    bool TryInsertTileBelowTop(Tile& tile);
    bool TryTransferTileBelowTop(Tile& tile, Ptr<TileStack> destination);
    // Puts the layers back as they were when the snapshot, top first, was taken.
    void RestoreTileOrder(std::span<Tile* const> snapshot);

    // Where it is drawn, in squares: its square's position while it rests, else on the way there.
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
    ObjectList<Tile, 3> followers;  // the tiles that learn of the destruction
};
