#pragma once

#include "board/model/Tile.h"
#include "board/view/PiecePresenter.h"

class TileStackPresenter;

// How a piece that is a goal of the level goes when it has been gathered.
enum class GoalExit { Flies = 0, BreaksBeforeFlying = 1, StaysInPlace = 2 };

// The view of a tile, in the view of its stack. It comes from a pool and is set up anew for each tile.
class TilePresenter : public PiecePresenter {
  public:
    void Setup(Tile& newTile, TileStackPresenter& newOwner);

    // What a hit looks like: the tile has taken it already, and may be gone.
    void PlayHitEffect(Delegate<> onCompleted) { PlayHitAnimation(std::move(onCompleted)); }
    // Leaves the board, back to where it came from.
    void Destroy();
    void SetDestroyAction(Delegate<TilePresenter&> action) { destroyAction = std::move(action); }

    // The tile went into another stack.
    void MoveTo(TileStackPresenter& newOwner);

    GoalExit AsGoal() const { return asGoal; }

    Tile& GetTile() const { return *tile; }
    bool Shows(const Tile& other) const { return tile.Get() == &other; }
    TileStackPresenter& Owner() const;

    void Describe(Fields& field) override;

  protected:
    virtual void InternalSetup() {}
    virtual void PlayHitAnimation(Delegate<> onCompleted);

  private:
    GoalExit asGoal = GoalExit::Flies;
    Ptr<Tile> tile;
    Ref<TileStackPresenter> owner;
    Delegate<TilePresenter&> destroyAction;
};

// The tile's view; absent when it has none, or has given it back.
Ptr<TilePresenter> PresenterOf(const Tile& tile);
